using System.Numerics;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Bake.Paths;

/// <summary>
/// Turns the table of schools into launches, the groups of fish that the hall sends out together. Each one exists
/// twice: to the right and, mirrored, to the left.
/// </summary>
public sealed class SchoolBook(XElement table, PathBook paths, IReadOnlyList<Kind> kinds)
{
    // Usual distance between two fish, in lengths of a fish.
    private const float Space = 1.2f;

    // How much vertical space a fish needs, relative to its height.
    private const float Upright = 1.7f;

    public IEnumerable<GroupDataList> Groups =>
        from launch in table.Elements("launch")
        from toLeft in (bool[])[false, true]
        select LaunchOf(launch, toLeft);

    /// <summary>Returns a launch in which fish of one kind swim in a formation.</summary>
    public GroupDataList LaunchOf(Formation formation, int formationNumber, string fishID)
    {
        var kind = FindKind(fishID);
        return new()
        {
            PathGroupData = new()
            {
                PathGroupIndex = (ushort)formationNumber,
                FishIndex = kind.Number,
                Speed = 1,
                FishScaling = formation.Scale,
            },
        };
    }

    private GroupDataList LaunchOf(XElement launch, bool toLeft)
    {
        GroupData[] schools = [.. launch.Elements("school").Select(ReadSchool)];
        var front = schools.SelectMany(school => school.PosList).Max(place => place.X);
        var direction = toLeft ? -1 : 1;
        return new()
        {
            PathList = paths.Find(launch.Words("ways"), launch.Words("lanes"), toLeft),
            GroupDataArray = [.. schools.Select(MoveBack)],
        };

        // The foremost fish is exactly on the path, and all others are behind it. A launch to the left is mirrored.
        GroupData MoveBack(GroupData school)
        {
            var places = school.PosList.Select(MovePlaceBack);
            return school with { PosList = [.. places] };
        }

        Vector3 MovePlaceBack(Vector3 place)
        {
            var fromFront = place.X - front;
            return place with { X = fromFront * direction };
        }
    }

    private GroupData ReadSchool(XElement school)
    {
        var kind = FindKind(school.Text("of"));
        var scale = school.F32("scale", 1);

        // Tall fish need more vertical space between them than long ones.
        var size = kind.ToData().Size;
        var heightToLength = size.Y / size.X;
        var vertical = Math.Max(1, heightToLength * Upright);
        var lengthsApart = school.F32("space", Space);
        var distance = kind.Long * scale * lengthsApart;
        var space = distance * new Vector3(1, vertical, 1);

        // x points ahead, y up, and z away from the viewer.
        var behind = school.F32("behind", 0);
        var above = school.F32("above", 0);
        var deeper = school.F32("deeper", 0);
        var middle = new Vector3(-behind, above, deeper);
        var form = school.Attribute("form")?.Value ?? "school";
        var count = (int)school.F32("count", 1);
        var places = Positions.Of(form, count);
        return new()
        {
            FishIndex = kind.Number,
            Speed = school.F32("speed", kind.Speed),
            FishScaling = scale,
            PosList = [.. places.Select(place => place * space + middle)],
        };
    }

    private Kind FindKind(string id) =>
        kinds.FirstOrDefault(kind => kind.Creature.Id == id)
        ?? throw new InvalidDataException($"there is no fish \"{id}\"");
}
