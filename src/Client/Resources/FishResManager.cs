using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Resources;

/// <summary>The creatures' bodies. Each takes some milliseconds at its first use: a room asks for all while it loads.</summary>
public sealed class FishResManager : Singleton<FishResManager>
{
    private const string Folder = "Look/Creatures/";

    private const int KindsEachFrame = 4;

    private string[] m_Kinds = [];

    public int FishObjCount => m_Kinds.Length;

    public bool Init()
    {
        m_Kinds = ResManager.Instance.LoadObject<TextAsset>("kinds", Folder, ResType.FishRes)?.Text.Split('\n') ?? [];
        return m_Kinds.Length > 0;
    }

    /// <summary>The name of its picture, for windows; "" for a kind without a body.</summary>
    public string GetFishPicture(byte type) => type < m_Kinds.Length ? "Creatures/" + m_Kinds[type] : "";

    /// <summary>Null for a kind without a body.</summary>
    public Relief? GetFishObj(byte type) =>
        type < m_Kinds.Length ? GetGuest(m_Kinds[type]) : null;

    /// <summary>A creature by name, such as one that lives in windows only; a number is a kind of fish.</summary>
    public Relief? GetGuest(string name) => Find(name)?.Value;

    /// <summary>Has another thread unpack one that is shown soon, until the task ends. Who asks for it meanwhile waits for the rest.</summary>
    public Task Prepare(string name) =>
        RunningClient.Current.Stage.IsDrawn && Find(name) is { IsValueCreated: false } body ? Task.Run(() => body.Value) : Task.CompletedTask;

    /// <summary>The same for all kinds of fish, some each frame: the files are read on this thread.</summary>
    public IEnumerable<Wait> PrepareFish()
    {
        foreach (var some in m_Kinds.Chunk(KindsEachFrame))
        {
            foreach (var kind in some)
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
