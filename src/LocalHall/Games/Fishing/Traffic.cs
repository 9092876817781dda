using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>
/// Knows where the schools are going, and chooses the next one and its path so that it meets the fewest others.
/// Otherwise they would swim in one heap.
/// </summary>
internal sealed class Traffic(FishPathFile paths, Random chance)
{
    /// <summary>
    /// The number of future moments at which the schools' positions are compared; MomentInterval is the seconds between
    /// two of them.
    /// </summary>
    private const int Moments = 12;

    private const float MomentInterval = 1.7f;

    private readonly List<Course> m_Courses = [];
    private float m_Time;

    public void Step(float seconds) => m_Time += seconds;

    public (Launch Launch, ushort Path) Choose(IEnumerable<Launch> offered)
    {
        m_Courses.RemoveAll(course => course.ProgressAt(m_Time) > 1);
        // Where the other schools will be, at each of the moments.
        var others = new Area[Moments][];
        for (var moment = 0; moment < Moments; moment++)
            others[moment] = AreasAt(TimeOf(moment));

        var options = new List<(Launch Launch, ushort Path, Course? Course, float Crowding)>();
        foreach (var launch in offered)
        {
            // A formation has its own paths, so it is offered once, with path 0, and isn't compared with other schools.
            if (launch.IsFormation)
            {
                options.Add((launch, Path: 0, Course: null, Crowding: 0));
                continue;
            }
            foreach (var path in launch.Paths)
            {
                var course = new Course(paths.Paths[path].Normal, launch, m_Time);
                var crowding = DrawCrowding(course, others);
                options.Add((launch, path, course, crowding));
            }
        }

        var best = options.MinBy(static option => option.Crowding);
        if (best.Course is { } chosenCourse)
            m_Courses.Add(chosenCourse);
        return (best.Launch, best.Path);
    }

    /// <summary>The areas that the schools cover at a moment.</summary>
    private Area[] AreasAt(float time) => [.. m_Courses.Select(course => course.At(time)).OfType<Area>()];

    /// <summary>
    /// How much a school would overlap others, with a random part that decides between paths that are about equally
    /// free.
    /// </summary>
    private float DrawCrowding(Course course, Area[][] others) =>
        OverlapOf(course, others) + (0.1f * chance.NextSingle());

    /// <summary>When the moment with this index is, on the clock of <see cref="m_Time"/>.</summary>
    private float TimeOf(int moment) => m_Time + ((moment + 1) * MomentInterval);

    /// <summary>How much a school would overlap others on its course, added up over all moments.</summary>
    private float OverlapOf(Course course, Area[][] others)
    {
        var sum = 0f;
        for (var moment = 0; moment < Moments; moment++)
        {
            if (course.At(TimeOf(moment)) is not { } own)
                continue;
            foreach (var other in others[moment])
            {
                var distance = Vector2.Distance(own.Middle, other.Middle);
                var touchDistance = own.Reach + other.Reach;
                sum += Math.Max(0, 1 - (distance / touchDistance));
            }
        }
        return sum;
    }

    /// <summary>The area that a school covers at one moment, in window units.</summary>
    private readonly record struct Area(Vector2 Middle, float Reach);

    private readonly record struct Course(PathLinearInterpolator Path, Launch Launch, float Start)
    {
        /// <summary>
        /// How far the middle of the school is along its path: 0 at the beginning, 1 at the end, less before and more
        /// after.
        /// </summary>
        public float ProgressAt(float now)
        {
            var leaderDistance = (now - Start) * Launch.Speed * PathTimeController.DIST_TIME_SCALING;
            return (leaderDistance - (Launch.Length / 2)) / Path.SampleMaxDistance;
        }

        public Area? At(float now)
        {
            var progress = ProgressAt(now);
            if (progress is not (>= 0 and <= 1))
                return null;
            var position = Path.GetPos(progress);
            return new(Lens.ToScreen(position), Launch.Reach * Lens.Scale(position.Z));
        }
    }
}
