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
    /// The number of future moments at which the schools' positions are compared; Apart is the seconds between two of
    /// them.
    /// </summary>
    private const int Moments = 12;

    private const float Apart = 1.7f;

    private readonly List<Course> m_Courses = [];
    private float m_Now;

    public void Step(float seconds) => m_Now += seconds;

    public (Launch Launch, ushort Path) Choose(IEnumerable<Launch> offered)
    {
        m_Courses.RemoveAll(course => course.TimeAt(m_Now) > 1);
        var others = Enumerable
            .Range(1, Moments)
            .Select(moment => m_Courses.Select(course => course.At(m_Now + moment * Apart)).OfType<Crowd>().ToArray())
            .ToArray();
        var (launch, path, course) = offered
            .SelectMany(
                launch => launch.Paths.DefaultIfEmpty(),
                (launch, path) => (launch, path, Course: new Course(paths.Paths[path].Normal, launch, m_Now))
            )
            .MinBy(way => way.launch.Paths.Length == 0 ? 0 : Meets(way.Course, others) + 0.1f * chance.NextSingle());
        if (launch.Paths.Length > 0)
            m_Courses.Add(course);
        return (launch, path);
    }

    private float Meets(Course course, Crowd[][] others)
    {
        var sum = 0f;
        for (var moment = 1; moment <= Moments; moment++)
            if (course.At(m_Now + moment * Apart) is { } own)
                foreach (var other in others[moment - 1])
                    sum += Math.Max(0, 1 - Vector2.Distance(own.Middle, other.Middle) / (own.Reach + other.Reach));
        return sum;
    }

    /// <summary>The area that a school covers at one moment, in window units.</summary>
    private readonly record struct Crowd(Vector2 Middle, float Reach);

    private readonly record struct Course(PathLinearInterpolator Path, Launch Launch, float Start)
    {
        /// <summary>
        /// How far the middle of the school is along its path: 0 at the beginning, 1 at the end, less before and more
        /// after.
        /// </summary>
        public float TimeAt(float now) =>
            ((now - Start) * Launch.Speed * PathTimeController.DIST_TIME_SCALING - Launch.Length / 2)
            / Path.SampleMaxDistance;

        public Crowd? At(float now)
        {
            if (TimeAt(now) is not (>= 0 and <= 1 and var time))
                return null;
            var at = Path.GetPos(time);
            return new(Lens.ToScreen(at), Launch.Reach * Lens.Scale(at.Z));
        }
    }
}
