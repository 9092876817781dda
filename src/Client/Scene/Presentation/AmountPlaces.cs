using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>Moves amounts that pop up to where they are on the screen and nothing hides them.</summary>
internal static class AmountPlaces
{
    /// <summary>
    /// Right edge of the panels that unfold at the left side, and left edge of the skill buttons, in window units.
    /// </summary>
    private const float PanelsEnd = -328;
    private const float SkillsBegin = 496;

    /// <summary>Moves an amount away from the edges, so that it is completely visible.</summary>
    public static Vector2 OnScreen(Vector2 position) => Vector2.Clamp(position, new(-570, -320), new(570, 310));

    /// <summary>Moves an amount so that the wheel of the same catch doesn't hide it.</summary>
    public static Vector2 BesideResult(Vector2 position, byte clientSeat)
    {
        var wheel = SeatPlaces.Banner(clientSeat);
        var isHidden = Math.Abs(position.X - wheel.X) < 400 && Math.Abs(position.Y - wheel.Y) < 160;
        if (!isHidden)
            return position;

        // Above the wheel or, at the upper seats, which have no room there, below it.
        var fromWheel = SeatPlaces.IsAtBottom(clientSeat) ? 170 : -130;
        return OnScreen(position with { Y = wheel.Y + fromWheel });
    }

    /// <summary>Moves a large amount so that nothing at the sides of the screen covers any of its digits.</summary>
    public static Vector2 InTheOpen(Vector2 position, float halfWidth)
    {
        position = BossFishGoldResult.BesideChest(position, halfWidth);
        var rightOfPanels = Math.Max(position.X, PanelsEnd + halfWidth);
        return position with { X = Math.Min(rightOfPanels, SkillsBegin - halfWidth) };
    }
}
