using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>A card of the lottery or of the red packet's card game, face up or face down.</summary>
internal sealed class CardItem
{
    private const float HalfTurn = 0.12f;

    private static readonly Colour m_Dimmed = new(146, 160, 190);

    [At("Card")] private readonly PushButton m_Button = null!;
    [At("Card/Turning")] private readonly Node m_Turning = null!;
    [At("Card/Turning/Back")] private readonly Node m_Back = null!;
    [At("Card/Turning/Face")] private readonly Node m_Face = null!;
    [At("Card/Turning/Face/Icon")] private readonly Sprite m_Type = null!;
    [At("Card/Turning/Face/Num")] private readonly Label m_Num = null!;
    [At("Card/Turning/Face/Name")] private readonly Label m_Name = null!;

    public CardItem(Node card, Action picked)
    {
        Lookup.Bind(this, card);
        Node = card;
        m_Button.Clicked += picked;
    }

    public Node Node { get; }

    /// <summary>Position on the screen, in window units. The node's own Place is relative to its parent.</summary>
    public Vector2 PlaceOnScreen => Stage.PlaceOf(Node);

    public void Write(Prize prize)
    {
        m_Type.Name = prize.Icon;
        m_Num.Text = prize.Amount;
        m_Name.Text = prize.Name;
    }

    public void ShowSide(bool isUp)
    {
        m_Face.Shown = isUp;
        m_Back.Shown = !isUp;
    }

    public void Turn(bool isUp)
    {
        var motions = Node.Stage!.Motions;
        motions.Scale(m_Turning, null, new(0.03f, 1.08f, 1), HalfTurn, new(Ease.In, Done: ShowOtherSide));

        void ShowOtherSide()
        {
            ShowSide(isUp);
            motions.Scale(m_Turning, null, Vector3.One, HalfTurn, new(Ease.Out));
        }
    }

    /// <summary>Enlarges the card that the player has picked, and draws it above the others.</summary>
    public void Choose()
    {
        Node.SetNumber(int.MaxValue);
        Node.Stage!.Motions.Scale(Node, null, new(1.22f), 0.35f, new(Ease.Spring));
    }

    /// <summary>Darkens a card that the player hasn't picked. It can still be read.</summary>
    public void Dim()
    {
        foreach (var part in m_Face.All<Widget>())
            part.Colour = m_Dimmed;
    }

    /// <summary>Takes the card out of its window and lets it fly to the player's cannon.</summary>
    public void FlyToCannon(float restSeconds, Action? arrived = null)
    {
        if (SceneRuntime.LogicUI is not { } room)
            return;

        var position = PlaceOnScreen;
        var scale = Node.Scale;
        Node.MoveUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        Node.Add(new Pane { Depth = (int)PanleLayer.NormalAdd });
        Node.Place = new(position, 0);
        Node.Scale = scale;
        m_Button.IsOn = false;
        room.Treasures.DropItem.Fly(Node, DropItemManager.OwnCannon, restSeconds, arrived: arrived);
    }
}
