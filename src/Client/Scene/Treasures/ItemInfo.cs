using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>One of the four boxes in the chest window: it appears, shakes and opens.</summary>
internal sealed class ItemInfo
{
    private const string Closed = "Table/chest_closed";
    private const string Open = "Table/chest_open";
    private const float RockSeconds = 0.5f;

    /// <summary>Largest angle of the shaking box, in radians.</summary>
    private const float RockAngle = 0.2f;
    private const float RocksEachSecond = 9;

    private static readonly Colour m_Golden = new(255, 214, 110);
    private static readonly Colour m_Pale = new(170, 215, 255);

    [At("Btn")] private readonly PushButton m_BtnInfo = null!;
    [At("Btn/Shine")] private readonly Node m_OpenEff = null!;
    [At("Btn/Box")] private readonly Sprite m_Box = null!;
    [At("Btn/Item")] private readonly Sprite m_Item = null!;
    [At("Btn/Normal")] private readonly Label m_LabelNormal = null!;
    [At("Btn/Diamond")] private readonly Node m_Diamond = null!;
    [At("Btn/Diamond/Cost")] private readonly Label m_LabelDiamond = null!;
    private readonly Node m_Slot;
    private readonly Glitter m_Glitter;

    /// <summary>The prize in the box, and whether the player has chosen this box himself.</summary>
    private (Prize? Prize, bool IsChosen) m_Inside;

    /// <summary>Seconds until the shaking box opens; null if it isn't shaking.</summary>
    private float? m_DelayOpen;

    public ItemInfo(Node slot, Glitter glitter, Action clicked)
    {
        m_Slot = slot;
        m_Glitter = glitter;
        Lookup.Bind(this, slot);
        m_BtnInfo.Clicked += clicked;
    }

    /// <summary>True if the box is open, or shaking before it opens.</summary>
    public bool IsChecked { get; private set; }

    /// <summary>
    /// True while the box that the player has chosen is shaking: its prize must not be visible anywhere yet.
    /// </summary>
    public bool IsSecret => m_Inside.IsChosen && m_DelayOpen is not null;

    /// <summary>True if the box has appeared in its slot.</summary>
    public bool IsIn => m_Box.Node.Shown;

    public Vector2 Place => Stage.PlaceOf(m_Box.Node);

    /// <summary>Removes the box and its prize from the slot.</summary>
    public void Reset()
    {
        IsChecked = false;
        m_DelayOpen = null;
        m_OpenEff.Shown = false;
        m_Box.Node.Shown = false;
        m_Item.Node.Shown = false;
        m_Diamond.Shown = false;
        m_LabelNormal.Text = "";
    }

    public void ComeIn(bool isAtOnce)
    {
        if (IsIn)
            return;
        m_Box.Name = Closed;
        m_Box.Colour = Colour.White;
        m_Box.Node.Turn = Quaternion.Identity;
        m_Box.Node.Shown = true;
        if (isAtOnce)
            return;
        m_Slot.Stage!.Motions.Scale(m_Box.Node, new(0.2f), Vector3.One, 0.3f, new(Ease.Spring));
        m_Glitter.Star(Place, size: 110);
    }

    /// <summary>Shows what it costs to open this box; 0 is shown as "free".</summary>
    public void ShowCost(uint diamonds)
    {
        if (IsChecked)
            return;
        m_Diamond.Shown = diamonds != 0;
        m_LabelNormal.Text = diamonds != 0 ? "" : StringTable.Instance.GetString("Free");
        m_LabelDiamond.Text = $"{diamonds}";
    }

    /// <summary>Hides the price, because the player can't open any more boxes.</summary>
    public void ShowNoCost()
    {
        if (IsChecked)
            return;
        m_Diamond.Shown = false;
        m_LabelNormal.Text = "";
    }

    /// <param name="isChosen">True if the player has chosen this box; false if it only shows what he could have
    /// won.</param>
    public void Rock(Prize? prize, bool isChosen, bool isAtOnce)
    {
        IsChecked = true;
        m_Inside = (prize, isChosen);
        m_DelayOpen = isAtOnce ? null : RockSeconds;
        if (isAtOnce)
            ShowReward();
        else if (isChosen)
            GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_lottery3);
    }

    /// <returns>True in the frame in which the box opens.</returns>
    public bool Update(float delta)
    {
        if (m_DelayOpen is not { } left)
            return false;

        left -= delta;
        m_DelayOpen = left;
        if (left > 0)
        {
            Swing(left);
            return false;
        }
        m_DelayOpen = null;
        ShowReward();
        Celebrate();
        return true;
    }

    /// <summary>
    /// Swings the chosen box more and more until its lid opens, and enlarges it. The other boxes only shrink.
    /// </summary>
    /// <param name="left">Seconds until the lid opens.</param>
    private void Swing(float left)
    {
        var progress = 1 - left / RockSeconds;
        var angle = 0f;
        var growth = -0.15f;
        if (m_Inside.IsChosen)
        {
            var swing = MathF.Sin(left * RocksEachSecond * 2 * MathF.PI); // -1 to 1
            angle = swing * RockAngle * progress;
            growth = 0.25f;
        }

        m_Box.Node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        m_Box.Node.Scale = new(1 + growth * progress * progress);
    }

    private void ShowReward()
    {
        var (prize, isChosen) = m_Inside;
        m_Box.Name = Open;
        m_Box.Node.Shown = true;
        m_Box.Node.Turn = Quaternion.Identity;
        m_Box.Node.Scale = Vector3.One;
        m_Box.Colour = Colour.White.WithAlpha(isChosen ? 0.55f : 0.3f);
        m_OpenEff.Shown = isChosen;
        m_Diamond.Shown = false;
        m_Item.Node.Shown = prize is not null;
        m_Item.Name = prize?.Icon ?? "";
        m_Item.Colour = Colour.White.WithAlpha(isChosen ? 1 : 0.7f);
        m_LabelNormal.Text = $"{prize?.Sum}";
    }

    private void Celebrate()
    {
        var motions = m_Slot.Stage!.Motions;
        if (!m_Inside.IsChosen)
        {
            motions.Scale(m_Item.Node, new(0.5f), Vector3.One, 0.25f, new(Ease.Out));
            m_Glitter.Burst(Place, size: 46, m_Pale);
            return;
        }
        motions.Scale(m_Item.Node, new(0.2f), new(1.15f), 0.45f, new(Ease.Spring));
        motions.Scale(m_LabelNormal.Node, new(2.2f), Vector3.One, 0.35f, new(Ease.Out));
        m_Glitter.Burst(Place, size: 120, m_Golden, coins: 14);
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.SignGetReward);
    }
}
