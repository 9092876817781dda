using Dorvane.Engine.Hosting;
using SkiaSharp;

namespace Dorvane.Engine.Text;

/// <summary>The built-in fonts, each read when first needed. Measuring a text needs only these, no window.</summary>
public sealed class Fonts(IAssets assets)
{
    private const string Folder = "Look/Fonts/";
    private const string Plain = "NotoSansSC_500Medium-gbk";
    private const string Strong = "NotoSansSC_900Black-gb2312";
    private const string Title = "ZCOOLKuaiLe_400Regular";
    private const string Win = "LilitaOne_400Regular";

    private readonly Dictionary<string, SKTypeface> m_Types = [];
    private readonly FontChain?[] m_Faces = new FontChain?[Enum.GetValues<Face>().Length];

    public FontChain this[Face face] => m_Faces[(int)face] ??= new(TypesOf(face));

    /// <summary>
    /// Returns a face's fonts, the preferred one first, each with how much to thicken its letters
    /// (<see cref="Glyph.Extra"/>).
    /// </summary>
    private (SKTypeface Type, float Extra)[] TypesOf(Face face) =>
        face switch
        {
            Face.Strong => [(Read(Strong), 0), (Read(Plain), 0.028f)],
            // Latin letters come from the Win font, since the title font draws them with a shaky hand.
            Face.Title => [(Read(Win), 0), (Read(Title), 0), (Read(Strong), 0), (Read(Plain), 0.028f)],
            Face.Win => [(Read(Win), 0), (Read(Strong), 0), (Read(Plain), 0.028f)],
            _ => [(Read(Plain), 0)],
        };

    private SKTypeface Read(string name)
    {
        if (m_Types.TryGetValue(name, out var known))
            return known;
        using var file = assets.Open(Folder + name + ".ttf");
        var type = file switch
        {
            null => SKTypeface.Default,
            // The system maps the file into memory and reads only what is needed, which is 10 ms faster than reading
            // all of it.
            FileStream disk => SKTypeface.FromFile(disk.Name),
            _ => SKTypeface.FromStream(file),
        };
        if (type is null)
            throw new InvalidDataException($"{name} is no font.");
        m_Types[name] = type;
        return type;
    }
}
