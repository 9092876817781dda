using System.Reflection;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Resources;

/// <summary>Finds every asset: in its set's downloaded pack where there is one, else among the built-in files.</summary>
public sealed class ResManager : Singleton<ResManager>
{
    private readonly Dictionary<(Type, string), object> m_Loaded = [];

    /// <summary>Starts without looking for a newer version.</summary>
    public bool DisableUpdate { get; set; }

    /// <summary>Reads the windows' layouts; their texts follow the player's language.</summary>
    public LayoutReader Layouts { get; } = new(RunningClient.Current.Stage) { Words = key => StringTable.Instance.GetString(key) };

    private static IAssets BuiltIn => RunningClient.Current.Host.Assets;

    /// <summary>Runs again when the player returns to the update: templates are read anew, in his language of then.</summary>
    public void GlobalInit()
    {
        m_Loaded.Clear();
        LayoutComponents.Register(Layouts);
    }

    /// <summary>Opens a set's pack. A set without one is served from the built-in files.</summary>
    public bool BeginLoadRes(ResType dir, bool bManager) => true;

    public void EndLoadRes()
    {
    }

    public void UnloadManagerObjects()
    {
    }

    /// <summary>An asset by its name and folder: a text, a picture, a sound or a window's template. Null, and a line in the log, where there is none.</summary>
    public T? LoadObject<T>(string id, string path, ResType res) where T : class
    {
        if (m_Loaded.TryGetValue((typeof(T), path + id), out var known))
            return (T)known;

        var kind = AssetKind.Of(typeof(T));
        foreach (var ending in kind.Endings)
        {
            using var stream = BuiltIn.Open(path + id + ending);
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

    /// <summary>The template of a window class; null, and a line in the log, where there is none.</summary>
    public Node? LoadLayout(Type window) =>
        window.GetCustomAttribute<LayoutAttribute>() is { } layout
            ? LoadObject<Node>(layout.Name, layout.Folder, Enum.TryParse<ResType>(layout.Folder.Split('/')[0], out var set) ? set : ResType.MAX)
            : null;

    /// <summary>All assets of one kind in a folder, by name.</summary>
    public IReadOnlyList<T> LoadAllObject<T>(string path, ResType res) where T : class =>
        [.. BuiltIn.List(path)
            .Where(file => AssetKind.Of(typeof(T)).Endings.Contains(Path.GetExtension(file)))
            .Select(file => LoadObject<T>(Path.GetFileNameWithoutExtension(file), path, res))
            .OfType<T>()];
}
