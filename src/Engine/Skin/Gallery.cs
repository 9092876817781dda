using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Text;

namespace Dorvane.Engine.Skin;

/// <summary>
/// What one stage's widgets are drawn with: pictures by name, and fonts. "Icons/coin" is the file "Look/Icons/coin.png";
/// "button-green" and its like are painted for the height at which they are shown.
/// </summary>
public sealed class Gallery
{
    // Tables and code name an item's picture without its folder.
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

    /// <summary>Names that were asked for in vain. Each shows as a placeholder.</summary>
    public IReadOnlyCollection<string> Unknown => m_Unknown;

    /// <summary>For one text after the other, on the main thread.</summary>
    internal TextBlock Text { get; }

    internal Letters Letters { get; } = new();

    /// <summary>Rises when a name may have got another picture.</summary>
    internal int Version { get; private set; }

    /// <summary>Gives a name a picture, over any other of that name.</summary>
    public void Add(string name, Picture picture)
    {
        m_Added[name] = picture;
        m_Unknown.Remove(name);
        Version++;
    }

    public bool Has(string name) => m_Added.ContainsKey(name) || SkinTable.Has(name)
        || FilePicture.FromAssets(m_Assets, name, default) is not null || FilePicture.FromAssets(m_Assets, Icons + name, default) is not null;

    /// <summary>A picture for showing at a size; without one, at its own. It may be smaller one way: it keeps its proportions.</summary>
    public Picture Find(string name, Vector2 size = default)
    {
        if (m_Added.TryGetValue(name, out var added))
            return added;

        if (SkinTable.StretchesSideways(name))
            size.X = 0;
        var key = (name, (int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        if (m_Pictures.TryGetValue(key, out var known))
            return known;

        var picture = FilePicture.FromAssets(m_Assets, name, size) ?? SkinTable.Find(name, size) ?? FilePicture.FromAssets(m_Assets, Icons + name, size);
        if (picture is null)
        {
            m_Unknown.Add(name);
            picture = Lights.Missing();
        }
        return m_Pictures[key] = picture;
    }
}
