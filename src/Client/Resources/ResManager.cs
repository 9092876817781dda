using System.Reflection;
using Dorvane.Client.Resources.Packs;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Resources;

/// <summary>
/// Loads all assets. They come from the downloaded pack of their set if there is one, else from the built-in files.
/// </summary>
public sealed class ResManager : Singleton<ResManager>, IDisposable
{
    private readonly AssetPack?[] m_AssetList = new AssetPack?[(int)ResType.MAX];
    private readonly Dictionary<(Type, string), object> m_Loaded = [];

    /// <summary>If true, the client starts without looking for a newer version.</summary>
    public bool DisableUpdate { get; set; }

    /// <summary>Reads the layouts of the windows. The string table provides the texts in them.</summary>
    public LayoutReader Layouts { get; } = new(RunningClient.Current.Stage);

    /// <summary>The versions of the packs that are installed.</summary>
    public VersionManager VersionManager { get; } = new();

    /// <summary>
    /// Empties the cache and reads the installed versions. This runs again each time the client returns to the update
    /// state: the language may have changed, and cached templates contain texts.
    /// </summary>
    public void GlobalInit()
    {
        m_Loaded.Clear();
        VersionManager.Init();
    }

    /// <summary>
    /// Opens the pack of a set for the rest of the run. A set without a pack uses the built-in files. False if the pack
    /// was damaged and has been deleted.
    /// </summary>
    /// <param name="bManager">Not used.</param>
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
            // Empties the cache, since some assets of this set may already have been loaded from the built-in files.
            m_Loaded.Clear();
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            LogMgr.Log($"Asset not load:{path}: {fault.Message}");
            DeleteRes(dir);
            var isDeleted = !File.Exists(path);
            // If the damaged pack can't be deleted, the client uses the built-in files: a failure would stop it at
            // every start.
            return !isDeleted;
        }
    }

    public void EndLoadRes() { }

    public void UnloadManagerObjects() { }

    public bool IsExistsRes(ResType type) => File.Exists(RuntimeInfo.Instance.GetResPersistentPath(type));

    /// <summary>
    /// Deletes the pack of a set, which then uses the built-in files. If the pack is already open, it stays in use
    /// until the program ends.
    /// </summary>
    public void DeleteRes(ResType type)
    {
        LocalFile.TryDelete(RuntimeInfo.Instance.GetResPersistentPath(type));
        VersionManager.Forget(type);
    }

    /// <summary>
    /// Deletes all packs that the client checks at every start. Those that are downloaded when a sub-game is first
    /// opened stay.
    /// </summary>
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

    /// <summary>
    /// Loads an asset, such as a text, a picture, a sound or the template of a window, by its name without extension
    /// and its folder. Null if there is none, which is logged except for fish and paths.
    /// </summary>
    public T? LoadObject<T>(string id, string path, ResType res)
        where T : class
    {
        var key = (typeof(T), path + id);
        if (m_Loaded.TryGetValue(key, out var known))
            return (T)known;

        var kind = AssetKind.Of(typeof(T));
        foreach (var ending in kind.Endings)
        {
            var file = path + id + ending;
            using var stream = AssetsOf(res).Open(file);
            if (stream is null)
                continue;
            var asset = (T)kind.Read(file, stream);
            if (kind.IsKept)
                m_Loaded[key] = asset;
            return asset;
        }
        if (res != ResType.FishRes && res != ResType.PathRes)
            LogMgr.Log($"加载失败, id:{id}, path:{path}");
        return null;
    }

    /// <summary>
    /// Paints the pictures and unpacks the creatures in the templates of these windows on other threads, before the
    /// windows open. The task ends when that is done.
    /// </summary>
    public Task Prepare(params IEnumerable<Type> windows)
    {
        var templates = windows.Select(LoadLayout).OfType<Node>();
        return Task.WhenAll(templates.Select(RunningClient.Current.Stage.Prepare));
    }

    /// <summary>The template of a window class; null if it has none.</summary>
    public Node? LoadLayout(Type window)
    {
        var layout = window.GetCustomAttribute<LayoutAttribute>();
        return layout is null ? null : LoadObject<Node>(layout.Name, layout.Folder, SetOf(layout.Folder));
    }

    /// <summary>Loads all assets of one type in a folder, in alphabetical order.</summary>
    public IReadOnlyList<T> LoadAllObject<T>(string path, ResType res)
        where T : class
    {
        var endings = AssetKind.Of(typeof(T)).Endings;
        var assets = new List<T>();
        foreach (var file in AssetsOf(res).List(path))
        {
            if (!endings.Contains(Path.GetExtension(file)))
                continue;

            var name = Path.GetFileNameWithoutExtension(file);
            var asset = LoadObject<T>(name, path, res);
            if (asset is not null)
                assets.Add(asset);
        }

        return assets;
    }

    /// <summary>Name of the folder that contains the built-in files of a set.</summary>
    public static string FolderOf(ResType set) => set == ResType.Quorvik ? "QuorvikRes" : set.ToString();

    private static ResType SetOf(string path)
    {
        var set = ResType.GlobalRes;
        while (set < ResType.MAX && !path.StartsWith(FolderOf(set) + "/", StringComparison.Ordinal))
            set++;
        return set;
    }

    private IAssets AssetsOf(ResType set)
    {
        var pack = set == ResType.MAX ? null : m_AssetList[(int)set];
        return pack ?? RunningClient.Current.Host.Assets;
    }
}
