using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Skin;

namespace Dorvane.Client.Resources;

/// <summary>
/// A kind of asset: its file extensions, how a file is read, and whether the loaded asset is cached and shared by all
/// callers.
/// </summary>
internal sealed record AssetKind(string[] Endings, Func<string, Stream, object> Read, bool IsKept = true)
{
    private static readonly Dictionary<Type, AssetKind> m_All = new()
    {
        [typeof(TextAsset)] = new(
            [".bytes", ".xml", ".txt"],
            (path, file) => new TextAsset(Path.GetFileNameWithoutExtension(path), Bytes(file)),
            IsKept: false
        ),
        [typeof(Node)] = new([".xml"], ReadLayout),
        [typeof(Picture)] = new([".png", ".webp", ".jpg"], (path, file) =>
            FilePicture.FromOwn(path, Bytes(file)) ?? throw Broken(path)
        ),
        // Unpacks a creature only when it is first used, since that takes some milliseconds. Another thread can do it
        // in advance.
        [typeof(Lazy<Relief>)] = new([".relief"], (_, file) =>
        {
            var packed = Bytes(file);
            return new Lazy<Relief>(() => Relief.Read(new MemoryStream(packed)));
        }),
        [typeof(Audio)] = new([".ogg"], (path, file) =>
        {
            var sound = RunningClient.Current.Host.Sound.Load(file) ?? throw Broken(path);
            return new Audio(Path.GetFileNameWithoutExtension(path), sound);
        }),
    };

    public static AssetKind Of(Type type) => m_All[type];

    /// <summary>Reads the template of a window and names its root node after the file.</summary>
    private static Node ReadLayout(string path, Stream file)
    {
        var window = ResManager.Instance.Layouts.Read(file, path);
        window.Name = Path.GetFileNameWithoutExtension(path);
        return window;
    }

    private static InvalidDataException Broken(string path) => new(path + " cannot be read.");

    private static byte[] Bytes(Stream file)
    {
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
