using System.Numerics;
using System.Runtime.CompilerServices;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Layout;

/// <summary>
/// Reads layout files into templates. To show one, copy it to a stage's <see cref="Stage.Windows"/> with
/// <see cref="Node.CopyUnder"/>.
/// </summary>
public sealed class LayoutReader
{
    private readonly Stage m_Stage;
    private readonly Kinds m_Kinds;
    private readonly SharedParts m_Parts;
    private readonly Dictionary<string, Func<string, Component>> m_ComponentMakers = [];
    private readonly ConditionalWeakTable<Node, Tag> m_Origins = [];

    public LayoutReader(Stage stage)
    {
        m_Stage = stage;
        m_Kinds = new(stage.Gallery, key => Words(key));
        m_Parts = new(Assets);
    }

    /// <summary>Returns the text of a key in the current language.</summary>
    public Func<string, string> Words { get; set; } = key => key;

    private IAssets Assets => m_Stage.Host.Assets;

    /// <summary>
    /// Registers an attribute that adds a component to any element. <paramref name="make"/> creates the component from
    /// the attribute's value.
    /// </summary>
    public void Register(string attribute, Func<string, Component> make) => m_ComponentMakers[attribute] = make;

    /// <summary>Reads a built-in layout, such as "InnerRes/UI/Progress_bar"; null if there is none.</summary>
    public Node? Open(string path)
    {
        using var file = Assets.Open(path + ".xml");
        return file is null ? null : Read(file, path + ".xml");
    }

    /// <param name="file">The file's name, for error messages.</param>
    public Node Read(Stream xml, string file)
    {
        // There is only one root, since only elements with the attribute "repeat" unfold into several.
        var roots = m_Parts.Unfold(Tag.Read(xml, file)).ToList();
        var draft = Build(roots[0], null);
        Arrangement.Measure(draft);
        // A window without a size fills the screen.
        var size = Arrangement.CompleteSize(draft.KnownSize, new(Stage.Width, Stage.Height));
        Arrangement.Arrange(draft, size);
        return draft.Node;
    }

    /// <summary>
    /// Returns the file and line that a template's node was read from. If the node has none, those of the nearest node
    /// around it.
    /// </summary>
    internal string OriginOf(Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (m_Origins.TryGetValue(node, out var tag))
                return $"{tag.File}({tag.Line})";
        return "?";
    }

    private Draft Build(Tag tag, Node? parent)
    {
        // Layouts can state the number of a child that code finds by it.
        var childNumber = $"{parent?.Children.Count ?? 0}";
        var statedNumber = tag.Ask("n");
        if (statedNumber is not null && statedNumber != childNumber)
            throw tag.Fault($"this is child {childNumber}, not {statedNumber}");

        var node = new Node(tag.Ask("name") ?? tag.Kind, parent)
        {
            Shown = !tag.Flag("hidden"),
            Alpha = tag.Number("alpha", 1),
            Scale = new(tag.Number("scale", 1)),
        };
        var angle = tag.Number("turn") * MathF.PI / 180;
        node.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        m_Origins.Add(node, tag);
        m_Kinds.Furnish(node, tag);
        foreach (var (attribute, make) in m_ComponentMakers)
            if (tag.Ask(attribute) is { } value)
                node.Add(make(value));

        var draft = new Draft(tag, node);
        draft.Size = Arrangement.CompleteSize(draft.Size, m_Kinds.OwnSize(node));
        AddText(draft);
        // All attributes that exist have been asked for by now, so others are mistakes.
        tag.RefuseUnasked();
        foreach (var child in tag.Children.SelectMany(m_Parts.Unfold))
            draft.Children.Add(Build(child, node));
        return draft;
    }

    /// <summary>Adds a child named Label for the text of an element that isn't a label itself.</summary>
    private void AddText(Draft draft)
    {
        var tag = draft.Tag;
        if (tag.Kind == "label")
            return;
        var attributes = new Dictionary<string, string> { ["name"] = "Label" };
        foreach (var name in new[] { "text", "style", "letters" })
        {
            var value = tag.Ask(name);
            if (!string.IsNullOrEmpty(value))
                attributes[name] = value;
        }
        if (!attributes.ContainsKey("text"))
            return;
        var label = new Tag("label", tag.File, tag.Line) { Attributes = attributes };
        draft.Children.Add(Build(label, draft.Node));
    }
}
