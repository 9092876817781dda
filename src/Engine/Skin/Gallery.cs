using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Text;

namespace Dorvane.Engine.Skin;

/// <summary>
/// Provides the pictures and fonts with which a stage's widgets are drawn. The picture "Icons/bag" is the file
/// "Look/Icons/bag.png"; others, such as "button-green", are painted by code.
/// </summary>
public sealed class Gallery
{
    // Folder of the items' pictures. Tables and code leave it out of the pictures' names.
    private const string Icons = "Icons/";

    private readonly IAssets m_Assets;
    private readonly Dictionary<(string Name, int Width, int Height), Picture> m_Pictures = [];
    private readonly Dictionary<string, Picture> m_Added = [];
    private readonly HashSet<string> m_Unknown = [];

    public Gallery(IAssets assets)
    {
        m_Assets = assets;
        Fonts = new(assets);
        Text = new(Fonts);
    }

    public Fonts Fonts { get; }

    /// <summary>Names for which <see cref="Find"/> had no picture. Each is shown as a placeholder.</summary>
    public IReadOnlyCollection<string> Unknown => m_Unknown;

    /// <summary>Lays out the texts of all labels, one after the other. Only for the main thread.</summary>
    internal TextBlock Text { get; }

    internal Letters Letters { get; } = new();

    /// <summary>
    /// Increases with each <see cref="Add"/>, after which a name may have another picture: sprites then look theirs up
    /// again.
    /// </summary>
    internal int Version { get; private set; }

    /// <summary>Adds a picture. It replaces any other of the same name, built-in ones included.</summary>
    public void Add(string name, Picture picture)
    {
        m_Added[name] = picture;
        m_Unknown.Remove(name);
        Version++;
    }

    public bool Has(string name) =>
        m_Added.ContainsKey(name)
        || SkinTable.Has(name)
        || FilePicture.FromAssets(m_Assets, name, default) is not null
        || FilePicture.FromAssets(m_Assets, Icons + name, default) is not null;

    /// <summary>
    /// Finds a picture by name, to be shown at <paramref name="size"/>, or by default at its own size. Pictures that
    /// keep their proportions may be smaller in one direction. For an unknown name it returns a placeholder.
    /// </summary>
    public Picture Find(string name, Vector2 size = default)
    {
        if (m_Added.TryGetValue(name, out var added))
            return added;

        // One picture serves every width.
        if (SkinTable.StretchesSideways(name))
            size.X = 0;
        var key = (name, (int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        if (m_Pictures.TryGetValue(key, out var known))
            return known;

        var picture = FilePicture.FromAssets(m_Assets, name, size);
        picture ??= SkinTable.Find(name, size);
        picture ??= FilePicture.FromAssets(m_Assets, Icons + name, size);
        if (picture is null)
        {
            m_Unknown.Add(name);
            picture = Lights.Missing();
        }
        m_Pictures[key] = picture;
        return picture;
    }
}
