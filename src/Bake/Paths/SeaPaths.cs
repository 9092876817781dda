/*
 * Turns the tables of ways and schools, together with the fish's drawings, into one file. The job
 * from Jobs runs Bake, which lets Read build the whole content and then writes it out. Read
 * creates paths and kinds before launches, because launches refer to paths, fish and formations by
 * their index, so these lists must keep their order. Show goes another way: it reads only the
 * table of ways and draws previews from it.
 */
using System.Xml.Linq;
using Dorvane.Bake.Look;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Creates the client's file of fish paths from two tables that people edit: one of paths, one of schools.
/// </summary>
public static class SeaPaths
{
    private const string Ways = "Look/Paths/ways.xml";
    private const string Schools = "Look/Paths/schools.xml";

    public static IEnumerable<Job> Jobs(string assets)
    {
        var tables = new[] { Ways, Schools, Creatures.Table }.Select(file => Path.Combine(assets, file));
        // Kind.ToData takes a fish's proportions from the viewBox of its drawing, so the drawings
        // are inputs as much as the tables.
        var drawings = Creatures.Kinds(assets).Select(kind => kind.File);
        yield return new("PathRes/NewFishData", [.. tables, .. drawings], output => Bake(assets, output))
        {
            // Lanes are as wide as the camera's view, so the paths depend on it.
            Settings = $"{Lens.Slope}",
        };
    }

    public static FishPathFile Read(string assets)
    {
        var ways = XElement.Load(Path.Combine(assets, Ways));
        var schools = XElement.Load(Path.Combine(assets, Schools));
        var paths = new PathBook(ways);
        var kinds = Kind.All(assets, schools);
        var formations = Formations(ways);
        var book = new SchoolBook(schools, paths, kinds);

        var groups = book.Groups.ToList();
        // A launch stores i as its PathGroupIndex, so i must match the formation's place in
        // PathGroups below. A formation with two kinds adds two launches with the same i.
        for (var i = 0; i < formations.Length; i++)
            foreach (var kind in formations[i].Kinds)
                groups.Add(book.LaunchOf(formations[i], i, kind));

        return new()
        {
            Paths = paths.Paths,
            PathGroups = [.. formations.Select(formation => formation.ToGroup())],
            Fish = [.. kinds.Select(kind => kind.ToData())],
            Groups = [.. groups],
            BoLang = SkillPaths.Wave(ways.Element("wave")!),
            DouDongPath = SkillPaths.Shake(ways.Element("shake")!),
            LongJuanFeng = [.. ways.Elements("whirl").Select(SkillPaths.Whirl)],
        };
    }

    /// <summary>Draws all paths that lead to the right, and all formations, in one picture.</summary>
    public static void Show(string assets, string file)
    {
        var ways = XElement.Load(Path.Combine(assets, Ways));
        var paths = new PathBook(ways);
        // Sixteen times from 0 to 0.9375, in steps of 0.0625; 1 itself is left out.
        float[] times = [.. Enumerable.Range(0, 16).Select(i => i / 16f)];
        var shown = new List<(string, SKBitmap)>();
        foreach (var way in ways.Elements("way"))
        {
            var name = way.Text("name");
            // A way in three lanes gives three indices here, and so three paths in one picture.
            // Find throws if no lane matches.
            var indices = paths.Find([name], lanes: [], toLeft: false);
            var inAllLanes = indices.Select(index => paths.Paths[index].Normal);
            var picture = Trail.Of(inAllLanes, times, withLine: true);
            shown.Add((name, picture));
        }
        foreach (var formation in Formations(ways))
        {
            var group = formation.ToGroup();
            var picture = Trail.Of(group.Normal, [0.3f, 0.5f], withLine: false);
            shown.Add((formation.Name, picture));
        }
        Previews.Show(assets, file, cellWidth: 400, shown.Count, i => shown[i]);
    }

    private static void Bake(string assets, Output output)
    {
        // Collects the content in memory first, so that output gets nothing if a table cannot be
        // read.
        using var content = new MemoryStream();
        var paths = Read(assets);
        paths.Write(new(content));
        output.Write("PathRes/NewFishData.bytes", content.ToArray());
    }

    private static Formation[] Formations(XElement ways)
    {
        var lanes = Lane.All(ways);
        return [.. ways.Elements("formation").Select(Read)];

        Formation Read(XElement row)
        {
            // A lane that the table doesn't define throws a KeyNotFoundException here.
            var lane = lanes[row.Text("lane")];
            return new(row, lane);
        }
    }
}
