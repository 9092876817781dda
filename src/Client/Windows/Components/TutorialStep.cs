using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Marks the button that a step of the tutorial points at, such as <c>lesson="UseSkill"</c> in a layout.
/// </summary>
public sealed class TutorialStep(ETutorialStep step) : Component
{
    public ETutorialStep Step => step;
}
