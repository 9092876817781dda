using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Xml.Linq;
using Dorvane.Engine.Drawing;

namespace Dorvane.Bake.Look;

/// <summary>
/// Turns drawings of creatures into 3D bodies for the sea and pictures for windows. A table lists the kinds in the
/// order of their numbers, and describes how each moves. Values that a kind leaves out are taken from its "manner", a
/// way of moving that several kinds share.
/// </summary>
public static class Creatures
{
    public const string Table = "Look/Creatures/motions.xml";

    // How much larger than its texture a creature is painted. Scaling it down makes the edges smooth.
    private const int PaintedLarger = 2;

    public static IEnumerable<Job> Jobs(string assets)
    {
        var kinds = Kinds(assets);
        var list = string.Join('\n', kinds.Select(kind => kind.Id));
        var names = Encoding.UTF8.GetBytes(list);

        // A job runs again when its Settings change. They contain what its result depends on besides the source files.
        yield return new("Look/Creatures/kinds.txt", [], output => output.Write("Look/Creatures/kinds.txt", names))
        {
            Settings = Convert.ToHexString(names),
        };

        foreach (var kind in kinds.Concat(Guests(assets)))
            yield return new($"Look/Creatures/{kind.Id}", [kind.File], output => Bake(kind, output))
            {
                Settings = $"{Relief.Version} {kind.Description}",
                Megabytes = Painting.Megabytes(PaintedLarger * kind.Texture),
            };
    }

    public static Painting Paint(Creature kind)
    {
        var drawing = Drawing.Load(kind.File);
        return Painting.Of(drawing, new Finish(), PaintedLarger * kind.Texture);
    }

    /// <summary>Returns all kinds that live in the sea. The index of a kind is its number.</summary>
    public static IReadOnlyList<Creature> Kinds(string assets) => Read(assets, "kind");

    private static void Bake(Creature kind, Output output)
    {
        var painting = Paint(kind);
        using var picture = painting.Show(kind.Picture);
        output.Write($"Look/Creatures/{kind.Id}.png", Pictures.Encode(picture));

        var relief = Sculptor.Carve(painting, kind);
        using var content = new MemoryStream();
        relief.Write(content);
        output.Write($"Look/Creatures/{kind.Id}.relief", content.ToArray());
    }

    /// <summary>Returns the creatures that appear only in windows.</summary>
    private static IReadOnlyList<Creature> Guests(string assets) => Read(assets, "guest");

    /// <param name="element">Name of the table's elements to read: "kind" or "guest".</param>
    private static IReadOnlyList<Creature> Read(string assets, string element)
    {
        var table = XElement.Load(Path.Combine(assets, Table));
        var manners = table.Elements("manner").ToDictionary(manner => manner.Attribute("id")!.Value);
        return [.. table.Elements(element).Select(ReadKind)];

        Creature ReadKind(XElement kind)
        {
            var manner = manners[kind.Attribute("manner")!.Value];
            var id = kind.Attribute("id")!.Value;
            var joints = kind.Elements("joint").ToList();
            var jointMotions = joints.Select(joint => Fill<ReliefJoint>(joint, general: null));

            // Values that the kind leaves out are taken from its manner.
            var sizes = Fill<CreatureSizes>(kind, general: manner);
            var motion = new ReliefMotion(
                Part<ReliefSwim>("swim"),
                [.. jointMotions],
                Part<ReliefGesture>("taunt"),
                Part<ReliefGesture>("attack"),
                Part<ReliefGesture>("death")
            );
            return new()
            {
                Id = id,
                Name = kind.Attribute("name")!.Value,
                File = Path.Combine(assets, $"Look/Creatures/{id}.svg"),
                Description = $"{kind}{manner}",
                Texture = (int)sizes.Texture,
                Picture = (int)sizes.Picture,
                Thick = sizes.Thick,
                JointParts = [.. joints.Select(joint => joint.Attribute("part")!.Value)],
                Motion = motion,
            };

            T Part<T>(string name) => Fill<T>(kind.Element(name), general: manner.Element(name));
        }
    }

    /// <summary>
    /// Creates a record from XML attributes with the names of its parameters. Values that <paramref name="own"/> lacks
    /// are taken from <paramref name="general"/>, then from the parameter's default, and are 0 if there is none.
    /// </summary>
    private static T Fill<T>(XElement? own, XElement? general)
    {
        // The constructor with all values.
        var constructor = typeof(T).GetConstructors().MaxBy(candidate => candidate.GetParameters().Length)!;
        var values = constructor.GetParameters().Select(Value);
        return (T)constructor.Invoke([.. values]);

        object Value(ParameterInfo parameter)
        {
            var name = parameter.Name!.ToLowerInvariant();
            var attribute = own?.Attribute(name) ?? general?.Attribute(name);
            if (attribute is null)
                return parameter.HasDefaultValue ? parameter.DefaultValue! : 0f;

            var numbers = attribute.Value.Split(' ');
            var first = Number(numbers[0]);
            if (parameter.ParameterType != typeof(Vector2))
                return first;

            var second = Number(numbers[1]);
            return new Vector2(first, second);
        }

        static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }

    private readonly record struct CreatureSizes(float Texture, float Picture, float Thick);
}
