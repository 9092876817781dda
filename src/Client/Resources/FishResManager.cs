using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Resources;

/// <summary>
/// Loads the bodies of fish and other creatures. Unpacking one takes some milliseconds, so a fish room prepares all
/// kinds of fish while it loads.
/// </summary>
public sealed class FishResManager : Singleton<FishResManager>
{
    private const string Folder = "Look/Creatures/";

    private const int KindsEachFrame = 4;

    private string[] m_Kinds = [];

    public int FishObjCount => m_Kinds.Length;

    public bool Init()
    {
        var list = ResManager.Instance.LoadObject<TextAsset>("kinds", Folder, ResType.FishRes);
        m_Kinds = list?.Text.Split('\n') ?? [];
        return m_Kinds.Length > 0;
    }

    /// <summary>Name of the picture that windows show for a kind of fish; empty if the kind has no body.</summary>
    public string GetFishPicture(byte type) => type < m_Kinds.Length ? "Creatures/" + m_Kinds[type] : "";

    /// <summary>The body of a kind of fish; null if it has none.</summary>
    public Relief? GetFishObj(byte type) => type < m_Kinds.Length ? GetGuest(m_Kinds[type]) : null;

    /// <summary>
    /// The body of a creature, which may be one that only appears in windows. <paramref name="name"/> is the creature's
    /// name or the number of a kind of fish. Null if there is no such creature.
    /// </summary>
    public Relief? GetGuest(string name) => Find(name)?.Value;

    /// <summary>
    /// Unpacks a creature on another thread, before it is shown. The task ends when that is done; a caller who needs
    /// the body earlier is blocked until then.
    /// </summary>
    public Task Prepare(string name)
    {
        // Nobody sees the creature if the client draws nothing.
        if (!RunningClient.Current.Stage.HasBeenDrawn)
            return Task.CompletedTask;

        var body = Find(name);
        if (body is null || body.IsValueCreated)
            return Task.CompletedTask;

        return Task.Run(() => body.Value);
    }

    /// <summary>
    /// Prepares all kinds of fish, a few in each frame: they are unpacked on other threads, but their files are read on
    /// this one.
    /// </summary>
    public IEnumerable<Wait> PrepareFish()
    {
        foreach (var batch in m_Kinds.Chunk(KindsEachFrame))
        {
            foreach (var kind in batch)
                _ = Prepare(kind);
            yield return Wait.Frame;
        }
    }

    private Lazy<Relief>? Find(string name)
    {
        if (byte.TryParse(name, out var kind))
            name = m_Kinds.ElementAtOrDefault(kind) ?? "";
        return ResManager.Instance.LoadObject<Lazy<Relief>>(name, Folder, ResType.FishRes);
    }
}
