using Dorvane.Client.Resources;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The display at a seat: the cannon, the player's name and picture, and what he owns.</summary>
[Layout(Folder, "BulletLauncher1")]
public class SeatPanel
{
    protected const string Folder = "SceneRes/Launcher/";

    private const int MostLetters = 5;

    [At("Gun")] private readonly Node m_Gun = null!;
    [At("Gun/CrazyPriticle")] private readonly Node m_CrazyPriticle = null!;
    [At("BulletValue/Label")] private readonly Label m_BulletValue = null!;
    [At("GoldIcon")] private readonly Sprite m_GoldIcon = null!;
    [At("GoldLabel")] private readonly Label m_GoldLabel = null!;
    [At("DiamondLabel")] private readonly Label m_DiamondLabel = null!;
    [At("NickName")] private readonly Label m_NickName = null!;
    [At("Head")] private readonly PushButton m_Head = null!;
    [At("Head/Picture")] private readonly Photo m_Picture = null!;
    [At("Head/Vip")] private readonly Node m_Vip = null!;
    [At("Head/Vip/Label")] private readonly Label m_VipLevel = null!;
    [At("Locked")] private readonly Node m_Locked = null!;
    [At("Bankrupt")] private readonly Node m_Bankrupt = null!;
    [At("Head/Lottery")] private readonly Node m_Lottery = null!;

    public SeatPanel(byte template, byte clientSeat)
    {
        var panel = ResManager.Instance.LoadObject<Node>("BulletLauncher" + template, Folder, ResType.SceneRes)!;
        Root = panel.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        Lookup.Bind(this, Root);

        // Puts the panel at the cannon's position. The hall calculates the flight of bullets from the same one.
        var cannon = SeatPlaces.Center(clientSeat);
        Root.Place = new(Lens.ToScreen(cannon), 0);
        // Both lower seats use the same templates, which are drawn for the left one.
        const byte lowerRight = 1;
        if (clientSeat == lowerRight)
            Mirror();
        LockLine = new(Root.At("LockLine"));
        Barrel = new(m_Gun);
        m_Head.Pressed += OnPress;
    }

    public Node Root { get; }

    public GunBarrel Barrel { get; }

    public LockLine LockLine { get; }

    public Node Head => m_Picture.Node;

    public bool IsLocked
    {
        set => m_Locked.Shown = value;
    }

    public bool IsBankrupt
    {
        get => m_Bankrupt.Shown;
        set => m_Bankrupt.Shown = value;
    }

    /// <summary>True while the player draws a card in his lottery.</summary>
    public bool IsDrawing
    {
        set => m_Lottery.Shown = value;
    }

    public bool IsCrazy
    {
        set => m_CrazyPriticle.Shown = value;
    }

    public ushort BulletValue
    {
        set => m_BulletValue.Write($"{value}");
    }

    public uint Gold
    {
        set => m_GoldLabel.Write($"{value:N0}");
    }

    public uint Diamonds
    {
        set => m_DiamondLabel.Write($"{value:N0}");
    }

    public byte VipLevel
    {
        set
        {
            m_Vip.Shown = value > 0;
            m_VipLevel.Write($"v{value}");
        }
    }

    /// <summary>The player's name. A long one is cut off.</summary>
    public string NickName
    {
        set
        {
            var letters = value.EnumerateRunes();
            var isLong = letters.Count() > MostLetters;
            m_NickName.Text = isLong ? string.Concat(letters.Take(MostLetters)) + "..." : value;
        }
    }

    /// <summary>The line that shows the player's name or, at his own seat, his red packets.</summary>
    protected Label SecondLine => m_NickName;

    protected static void OnPress(bool down)
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_BtnMusic);
        if (!down)
            SceneRuntime.SceneLogic?.BtnsMgr.BaseBtnHide();
    }

    public void SetHead(uint face, uint user) => Faces.Show(m_Picture, face, user);

    /// <summary>Shows the icon of contest gold, which shots cost during a contest.</summary>
    public void SetMatchGoldBg() => m_GoldIcon.Name = "item_match_coin";

    /// <summary>
    /// Mirrors the positions in the panel for the lower right seat. Pictures and texts themselves are not mirrored.
    /// </summary>
    private void Mirror()
    {
        foreach (var child in Root.Children)
        {
            child.Place = child.Place with { X = -child.Place.X };
            if (child.Get<Label>() is { } label)
                label.Align = new(1 - label.Align.X, label.Align.Y);
        }
    }
}
