using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>A newcomer is shown this button: <c>lesson="UseSkill"</c> in a layout.</summary>
public sealed class TutorialStep(ETutorialStep step) : Component
{
    public ETutorialStep Step => step;
}
