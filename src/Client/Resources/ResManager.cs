using System.Reflection;
using Dorvane.Client.Resources.Packs;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Resources;

/// <summary>Finds every asset: in its set's downloaded pack where there is one, else among the built-in files.</summary>
public sealed class ResManager : Singleton<ResManager>, IDisposable
{
    private readonly AssetPack?[] m_AssetList = new AssetPack?[(int)ResType.MAX];
    private readonly Dictionary<(Type, string), object> m_Loaded = [];

    /// <summary>Starts without looking for a newer version.</summary>
    public bool DisableUpdate { get; set; }

    /// <summary>Reads the windows' layouts. The string table lends it its words.</summary>
    public LayoutReader Layouts { get; } = new(RunningClient.Current.Stage);

    /// <summary>Knows which packs are present.</summary>
    public VersionManager VersionManager { get; } = new();

    /// <summary>Runs again when the player returns to the update: templates are read anew, in his language of then.</summary>
    public void GlobalInit()
    {
        m_Loaded.Clear();
        VersionManager.Init();
    }

    /// <summary>Opens a set's pack for the rest of the run. A set without one is served from the built-in files. False where it cannot be read.</summary>
    public bool BeginLoadRes(ResType dir, bool bManager)
    {
        if (dir == ResType.MAX || m_AssetList[(int)dir] is not null)
            return true;
        var path = RuntimeInfo.Instance.GetResPersistentPath(dir);
        if (!File.Exists(path))
        {
            LogMgr.Log($"Asset not load:{path}is not exists:");
            return true;
        }
        try
        {
            m_AssetList[(int)dir] = new(path);
            // Some of its assets may have been taken from the built-in files.
            m_Loaded.Clear();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            LogMgr.Log($"Asset not load:{path}: {fault.Message}");
            DeleteRes(dir);
            // One that can't even be deleted would stop each start.
            return File.Exists(path);
        }
    }

    public void EndLoadRes()
    {
    }

    public void UnloadManagerObjects()
    {
    }

    public bool IsExistsRes(ResType type) => File.Exists(RuntimeInfo.Instance.GetResPersistentPath(type));

    /// <summary>The built-in files serve the set again, from the next start on.</summary>
    public void DeleteRes(ResType type)
    {
        LocalFile.TryDelete(RuntimeInfo.Instance.GetResPersistentPath(type));
        VersionManager.Forget(type);
    }

    /// <summary>Those of the hall, which every start looks after.</summary>
    public void DeleteHallRes()
    {
        for (var type = ResType.GlobalRes; type <= ResType.HotFixRes; type++)
            DeleteRes(type);
    }

    public void Dispose()
    {
        foreach (var pack in m_AssetList)
            pack?.Dispose();
    }

    /// <summary>An asset by its name and folder: a text, a picture, a sound or a window's template. Null, and a line in the log, where there is none.</summary>
    public T? LoadObject<T>(string id, string path, ResType res) where T : class
    {
        if (m_Loaded.TryGetValue((typeof(T), path + id), out var known))
            return (T)known;

        var kind = AssetKind.Of(typeof(T));
        foreach (var ending in kind.Endings)
        {
            using var stream = From(res).Open(path + id + ending);
            if (stream is null)
                continue;
            var asset = (T)kind.Read(path + id + ending, stream);
            if (kind.IsKept)
                m_Loaded[(typeof(T), path + id)] = asset;
            return asset;
        }
        if (res != ResType.FishRes && res != ResType.PathRes)
            LogMgr.Log($"加载失败, id:{id}, path:{path}");
        return null;
    }

    /// <summary>Has other threads read what windows show at first, until the task ends.</summary>
    public Task Prepare(params IEnumerable<Type> windows) => Task.WhenAll(windows.Select(LoadLayout).OfType<Node>().Select(RunningClient.Current.Stage.Prepare));

    /// <summary>The template of a window class; null, and a line in the log, where there is none.</summary>
    public Node? LoadLayout(Type window) =>
        window.GetCustomAttribute<LayoutAttribute>() is { } layout ? LoadObject<Node>(layout.Name, layout.Folder, SetOf(layout.Folder)) : null;

    /// <summary>All assets of one kind in a folder, by name.</summary>
    public IReadOnlyList<T> LoadAllObject<T>(string path, ResType res) where T : class =>
        [.. From(res).List(path)
            .Where(file => AssetKind.Of(typeof(T)).Endings.Contains(Path.GetExtension(file)))
            .Select(file => LoadObject<T>(Path.GetFileNameWithoutExtension(file), path, res))
            .OfType<T>()];

    /// <summary>The built-in folder of a set.</summary>
    public static string FolderOf(ResType set) => set == ResType.Quorvik ? "QuorvikRes" : set.ToString();

    private static ResType SetOf(string path)
    {
        var set = ResType.GlobalRes;
        while (set < ResType.MAX && !path.StartsWith(FolderOf(set) + "/", StringComparison.Ordinal))
            set++;
        return set;
    }

    private IAssets From(ResType set) => set != ResType.MAX && m_AssetList[(int)set] is { } pack ? pack : RunningClient.Current.Host.Assets;
}
