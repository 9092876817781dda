using System.Numerics;
using System.Xml.Linq;
using Dorvane.Bake.Look;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Drawing;

namespace Dorvane.Bake.Paths;

/// <summary>A kind of fish: its length, and its usual swimming speed.</summary>
public sealed record Kind(Creature Creature, byte Number, float Long, float Speed)
{
    // To test for hits, the client treats a fish as an ellipsoid, which is thinner than the body by this factor.
    private const float ThinnerForHits = 0.35f;

    public static IReadOnlyList<Kind> All(string assets, XElement table)
    {
        var rows = table.Elements("fish").ToDictionary(row => row.Text("name"));
        // The fish are numbered in this order.
        return [.. Creatures.Kinds(assets).Select((creature, number) => Read(creature, number))];

        Kind Read(Creature creature, int number)
        {
            if (!rows.TryGetValue(creature.Id, out var row))
                throw new InvalidDataException($"the table says nothing of \"{creature.Id}\"");

            return new(creature, (byte)number, row.F32("long", 0), row.F32("speed", 1));
        }
    }

    public ResFishData ToData()
    {
        // The drawing's left, top, width and height.
        var viewBox = XDocument.Load(Creature.File).Root!.Text("viewBox");
        float[] numbers = [.. viewBox.Split(' ').Select(TableReader.Number)];
        var width = numbers[2];
        var height = numbers[3];
        var bodyThickness = Math.Min(width, height) * Creature.Thick;
        var hitThickness = bodyThickness * ThinnerForHits;
        var scale = Long / Math.Max(width, height);
        var size = new Vector3(width, height, hitThickness) * scale;
        var durations = Enum.GetValues<ReliefClip>().Select(Creature.Motion.Seconds);
        return new(size, [.. durations]);
    }
}
