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
    private const float Thickness = 0.35f;

    public static IReadOnlyList<Kind> All(string assets, XElement table)
    {
        var rows = table.Elements("fish").ToDictionary(row => row.Text("name"));
        return [.. Creatures.Kinds(assets).Select(Read)];

        Kind Read(Creature creature, int number)
        {
            if (!rows.TryGetValue(creature.Id, out var row))
                throw new InvalidDataException($"the table says nothing of \"{creature.Id}\"");

            return new(creature, (byte)number, row.F32("long", 0), row.F32("speed", 1));
        }
    }

    public ResFishData ToData()
    {
        var page = XDocument.Load(Creature.File).Root!.Text("viewBox").Split(' ').Select(TableReader.Number).ToArray();
        var wide = page[2];
        var high = page[3];
        var thick = Math.Min(wide, high) * Creature.Thick * Thickness;
        var size = new Vector3(wide, high, thick) * (Long / Math.Max(wide, high));
        return new(size, [.. Enum.GetValues<ReliefClip>().Select(Creature.Motion.Seconds)]);
    }
}
