/*
 * Maps each attribute name to a factory that turns the attribute's text into a component: single
 * numbers go through Number, compound texts go to the component's own Read method, and some
 * factories ignore the text.
 */
using System.Globalization;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Registers the components that a layout can add to an element, each under the name of its XML attribute.
/// </summary>
internal static class LayoutComponents
{
    public static void Register(LayoutReader layouts)
    {
        layouts.Register("localize", key => new Localize(key));
        layouts.Register("localize-sprite", _ => new LocalizeSprite());
        layouts.Register("spins", degrees => new Spin(Number(degrees)));
        layouts.Register("cycles", seconds => new LineShow(Number(seconds)));
        layouts.Register("floats", units => new Floating(Number(units)));
        // The cast cuts off a fraction, so "12.9" gives 12 bubbles.
        layouts.Register("bubbles", count => new Bubbles((int)Number(count)));
        layouts.Register("creature", LiveCreature.Read);
        layouts.Register("spout", count => new Spout((int)Number(count)));
        layouts.Register("shafts", count => new Shafts((int)Number(count)));
        layouts.Register("school", seconds => new FarSchool(Number(seconds)));
        // Enum.Parse is case-sensitive here and throws if the text is no valid step.
        layouts.Register("lesson", static step => new TutorialStep(Enum.Parse<ETutorialStep>(step)));
        layouts.Register("typed-into", _ => new ChatViewAdaptMobileKeyBoard());
        layouts.Register("passes", units => new BgMB(Number(units)));
        layouts.Register("burst", Burst.Read);
        layouts.Register("flight", EndlessFlight.Read);
        layouts.Register("vista", static _ => new Vista());
        layouts.Register("boss-anim", static _ => new BossAnim());
        layouts.Register("dies-after", seconds =>
        {
            var end = new AutoDestroy();
            // Until this call the time is float.MaxValue, so the node would practically never be
            // dropped.
            end.SetDeadTime(Number(seconds));
            return end;
        });
    }

    /// <summary>
    /// With a culture that uses decimal commas, "0.5" could be read as 5. Malformed text throws
    /// instead of giving 0.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
