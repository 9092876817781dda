using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>
/// A line with which a boss fish taunts the players. It moves along above the fish. Each kind of fish has its own
/// lines, one of which is chosen at random.
/// </summary>
[Layout("SceneRes/UI/", "BossTitle")]
public sealed class BossTitle
{
    private const int Lines = 5;

    /// <summary>
    /// In window units: how much wider the background is than the text, the distance between the fish and the line, and
    /// the line's highest position.
    /// </summary>
    private const float Margin = 36;
    private const float Above = 26;
    private const float Highest = 160;

    /// <summary>
    /// Horizontal limits of the line, so that it doesn't cover the panels at both sides of the screen.
    /// </summary>
    private const float Left = -260;
    private const float Right = 490;

    [At("Label")] private readonly Label m_Text = null!;
    [At("Sprite")] private readonly Sprite m_Back = null!;
    private Node? m_Node;

    public void Init(byte fishType, Random chance)
    {
        var line = chance.Next(Lines);
        var text = StringTable.Instance.GetString($"Taunt{fishType}_{line}");
        if (text == "")
            return;

        m_Node = SceneRuntime.AddPanel(GetType());
        if (m_Node is null)
            return;

        Lookup.Bind(this, m_Node);
        m_Text.Text = text;
        m_Back.Size = m_Back.Size with { X = m_Text.TextSize.X + Margin };
    }

    /// <summary>
    /// Moves the line above the fish, but keeps it on the screen. It is hidden when the fish has been caught or is off
    /// the screen, and while something more important is shown.
    /// </summary>
    public void UpdatePos(Fish fish)
    {
        if (m_Node is null)
            return;
        var isOnScreen = fish.Position.Z > ConstValue.NEAR_Z && Utility.IsInScreen(new(fish.ScreenPos, 0));
        var isInSight = isOnScreen && !fish.Catched;
        m_Node.Shown = isInSight && Speakers.Instance.MaySpeak(Speaker.Sea);

        var fishPosition = Lens.FromCorner(fish.ScreenPos);
        var fishHeight = fish.Data.Size.Y * fish.Scale * Lens.Scale(Math.Max(fish.Position.Z, 1));
        var aboveFish = fishPosition.Y + fishHeight / 2 + Above;
        var halfWidth = m_Back.Size.X / 2;
        var x = Math.Clamp(fishPosition.X, Left + halfWidth, Right - halfWidth);
        var y = Math.Min(aboveFish, Highest);
        m_Node.Place = new(x, y, 0);
    }

    public void ShutDown() => m_Node?.Drop();
}
