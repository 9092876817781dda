/*
 * Turns the attributes of one layout element into components on its node. LayoutReader calls
 * Furnish once for each node it builds, then OwnSize, which looks at the components that Furnish
 * has added. Furnish adds the layers first, then the picture, then what the element's kind needs.
 * Asking a tag for an attribute also marks it as known, since LayoutReader refuses those that
 * nobody asked for. Texts become functions that look up their key through the words delegate at
 * each call.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;
using Dorvane.Engine.Text;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Layout;

/// <summary>
/// Creates the components for the basic kinds of layout elements, from which all others are composed, and reads their
/// attributes.
/// </summary>
internal sealed class Kinds(Gallery gallery, Func<string, string> words)
{
    private const string Key = "key:";

    /// <summary>
    /// Adds the components that an element describes to its node. <see cref="Arrangement"/> sets their size later.
    /// </summary>
    public void Furnish(Node node, Tag tag)
    {
        AddLayers(node, tag);
        // The picture comes before the kind's own components, because Arrangement takes a node's
        // first widget as its background and keeps the padding free only for a label that follows
        // it.
        var sprite = tag.Ask("sprite");
        if (!string.IsNullOrEmpty(sprite))
            node.Add(MakeSprite(sprite, tag));

        // Each case asks only for the attributes of its own kind, so "radius" on a label stays
        // unasked here and LayoutReader can report it as a mistake.
        switch (tag.Kind)
        {
            case "node" or "sprite":
                break;
            case "touch":
                node.Add(new TouchArea());
                break;
            case "label":
                node.Add(MakeLabel(tag));
                break;
            case "photo":
                node.Add(new Photo { Radius = tag.Number("radius") });
                break;
            case "button":
                var button = node.Add(new PushButton());
                Furnish(button, tag);
                break;
            case "tick":
                var isOn = tag.Flag("on");
                var tick = node.Add(new CheckBox());
                // A tick box shares this overload with buttons, so it accepts "cool", "sound" and
                // "off" too.
                Furnish(tick, tag);
                tick.IsTicked = isOn;
                break;
            case "choice":
                node.Add(new Choice());
                break;
            case "gauge":
                AddGauge(node, tag);
                break;
            case "field":
                AddField(node, tag);
                break;
            case "grid":
                AddGrid(node, tag);
                break;
            case "scroll":
                node.Add(new ScrollArea { IsAcross = tag.Flag("across") });
                break;
            case "bar":
                // Arrangement recognises the bar of a scroll area by this component and keeps it
                // apart from the content.
                node.Add(new ScrollBar());
                node.Add(new Slider());
                break;
            default:
                throw tag.Fault($"there is no kind {tag.Kind}");
        }
    }

    /// <summary>
    /// Returns the size for an element that has none: the height of a text's line, or the size of its picture. 0 if
    /// there is no such size, as for wrapped texts and for pictures with borders.
    /// </summary>
    public Vector2 OwnSize(Node node)
    {
        var label = node.Get<Label>();
        var sprite = node.Get<Sprite>();
        if (label is not null && sprite is null)
        {
            // Rounded up to whole units: a size of 30 with a line height of 1.25 is 37.5, which
            // gives 38. The width stays 0, so that the parent decides it.
            var lineHeight = MathF.Ceiling(label.Style.Size * label.Style.LineHeight);
            return new(0, label.Wraps ? 0 : lineHeight);
        }

        var pictureName = sprite?.Name ?? "";
        // A picture that the gallery lacks gives no size instead of a fault; LayoutCheck lists
        // such names.
        if (pictureName.Length == 0 || !gallery.Has(pictureName))
            return default;
        var picture = gallery.Find(pictureName);
        return picture.Border == default ? picture.Size : default;
    }

    private static void AddLayers(Node node, Tag tag)
    {
        var depth = tag.Ask("depth");
        var clips = tag.Flag("clip");
        // Tests whether "depth" is present, not its value, so a depth of 0 also gets a pane.
        if (depth is not null || clips)
        {
            // A clip must start as a box instead of null, since Arrangement only resizes a clip
            // that is already set.
            var pane = new Pane { Depth = (int)tag.Number("depth") };
            // Arrangement sets the clip's size later.
            if (clips)
                pane.Clip = default(Box);
            node.Add(pane);
        }
        var veil = tag.Choice<Veil>("veil");
        // A dark veil passes both tests and gets a curtain and a touch area; a clear one gets only
        // the touch area.
        if (veil == Veil.Dark)
            node.Add(new Curtain());
        if (veil != Veil.None)
            node.Add(new TouchArea { Box = Curtain.Everywhere });
    }

    private static Sprite MakeSprite(string name, Tag tag) =>
        new()
        {
            Name = name,
            Way = tag.Choice<SpriteWay>("way"),
            Fill = tag.Number("fill", 1),
            FillFrom = tag.Choice<FillFrom>("from"),
            IsGrey = tag.Flag("grey"),
            IsLight = tag.Flag("light"),
            Colour = tag.Colour("tint") ?? Colour.White,
        };

    private static void Furnish(PushButton button, Tag tag)
    {
        button.CoolDownSeconds = tag.Number("cool");
        var sound = tag.Ask("sound");
        // Without the attribute the result is the same as with "none"; any other name is passed on
        // unchecked.
        button.Sound = sound is null or "none" ? "" : sound;
        button.IsEnabled = !tag.Flag("off");
    }

    private static void AddGauge(Node node, Tag tag)
    {
        var gauge = new Gauge
        {
            Look = tag.Ask("bar") ?? "gauge-green",
            Knob = tag.Ask("knob") ?? "",
            Value = tag.Number("value"),
        };
        node.Add(gauge);
        if (tag.Flag("slides"))
            node.Add(new Slider());
    }

    private static void AddGrid(Node node, Tag tag)
    {
        // A grid needs a widget to hold its pivot and size, so one without a picture gets a sprite
        // with no name.
        if (node.Get<Widget>() is null)
            node.Add(new Sprite());
        // The pivot is the upper left corner, where Arrangement places a grid in a scroll area, so
        // the grid extends right and down from there.
        node.Need<Widget>().Pivot = new(0, 1);
        // Without "cell" the cell size is 0, and children then have only the sizes that they state
        // themselves.
        var grid = new Grid
        {
            Cell = tag.Pair("cell", 'x') ?? default,
            Columns = (int)tag.Number("columns", 1),
            Gap = tag.Pair("space", 'x', loneIsBoth: true) ?? new(8),
        };
        node.Add(grid);
    }

    private void AddField(Node node, Tag tag)
    {
        node.Add(new FieldText());
        // The hint is kept as a function, so a key is looked up again at each call.
        var field = new TextField
        {
            Kind = tag.Choice<FieldKind>("kind"),
            Limit = (int)tag.Number("limit"),
            HintSource = TextSource(tag.Ask("hint") ?? ""),
        };
        node.Add(field);
    }

    private Label MakeLabel(Tag tag)
    {
        var name = tag.Ask("style") ?? "plain";
        if (TextStyles.Find(name) is not { } style)
        {
            var names = string.Join(", ", TextStyles.Names);
            throw tag.Fault($"there is no text style {name}, only {names}");
        }
        var text = tag.Ask("text") ?? "";
        Func<string> source = TextSource(text);
        // "letters" changes the size in this label's copy of the style, and OwnSize calculates the
        // line height from it. Source is set only for keys, as a plain text is the same in all
        // languages.
        return new()
        {
            Style = style with { Size = tag.Number("letters", style.Size) },
            Text = source(),
            Source = IsKey(text) ? source : null,
            Colour = tag.Colour("colour") ?? Colour.White,
            Align = Corners.Ask(tag, "align") ?? new(0.5f),
            Wraps = tag.Flag("wraps"),
            TooLong = tag.Choice<TooLong>("long"),
            IsRaw = tag.Flag("raw"),
        };
    }

    /// <summary>
    /// Returns a function for the text of an attribute. If it is a key, such as "key:Buy", each call returns its text
    /// in the current language.
    /// </summary>
    private Func<string> TextSource(string text)
    {
        // This is a backslash followed by the letter n, as typed in a layout, not a line break
        // itself.
        const string lineBreak = "\\n";
        // The replacement comes after the lookup, so translated texts can contain line breaks too.
        // "key:Buy" looks up "Buy".
        if (IsKey(text))
            return () => words(text[Key.Length..]).Replace(lineBreak, "\n");
        // A plain text cannot change, so it is converted once, outside the function.
        var plain = text.Replace(lineBreak, "\n");
        return () => plain;
    }

    /// <summary>
    /// The comparison is case-sensitive: "Key:Buy" is shown as plain text.
    /// </summary>
    private static bool IsKey(string text) => text.StartsWith(Key, StringComparison.Ordinal);

    /// <summary>Whether a window keeps touches from everything behind it, and whether it also darkens that.</summary>
    private enum Veil
    {
        None,
        Clear,
        Dark,
    }
}
