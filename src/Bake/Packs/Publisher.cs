using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;
using Dorvane.Client.Resources.Packs;
using SharpCompress.Compressors.LZMA;

namespace Dorvane.Bake.Packs;

/// <summary>
/// Creates the files of a download server from the baked assets: the packs, and the version file that lists them.
/// </summary>
public static class Publisher
{
    // Folders of the download server. The second one is inside the first.
    private const string Root = "fishpublish";
    private const string PacksFolder = "packs";

    // In bytes: how far back the compression looks for repetitions.
    private const int DictionarySize = 4 * 1024 * 1024;

    /// <summary>
    /// Publishes every resource set that has assets. <paramref name="output"/> is the folder of the download server.
    /// </summary>
    public static void Publish(string assets, string output, string package, string resVersion)
    {
        var innerFile = Path.Combine(assets, "InnerRes", "Version.xml");
        var inner = new InnerVersionFile(File.ReadAllBytes(innerFile));

        // A set without assets has no pack.
        var sets = Enum.GetValues<ResType>();
        var packs = new DownResData?[sets.Length];
        Parallel.For(0, sets.Length, i => packs[i] = Publish(sets[i], assets, output));

        var versionFile = Path.Combine(output, Root, inner.VersionFolder, $"Android_{package}.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(versionFile)!);
        var version = Utility.VersionToUint(resVersion);
        var content = ServerVersionFile.Write(inner, version, packs.OfType<DownResData>());
        File.WriteAllBytes(versionFile, content);
    }

    /// <summary>Publishes one resource set. Returns null if it has no assets.</summary>
    public static DownResData? Publish(ResType set, string assets, string output)
    {
        var folder = Path.Combine(assets, ResManager.FolderOf(set));
        if (!Directory.Exists(folder))
            return null;

        var files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories);
        var pack = new MemoryStream();
        AssetPack.Write(pack, files.Select(ReadAsset));

        var compressed = Pack(pack.ToArray());
        var name = $"Android_{set}.pack";
        var packsFolder = Path.Combine(output, Root, PacksFolder);
        Directory.CreateDirectory(packsFolder);
        File.WriteAllBytes(Path.Combine(packsFolder, name), compressed);
        return new()
        {
            ResType = set,
            ResUrl = name,
            ResCrc = Crc.Crc32(compressed),
            ResSize = (uint)compressed.Length,
            ResUnzipSize = (uint)pack.Length,
        };

        (string Path, byte[] Content) ReadAsset(string file)
        {
            var path = Path.GetRelativePath(assets, file).Replace('\\', '/');
            return (path, File.ReadAllBytes(file));
        }
    }

    /// <summary>
    /// Compresses a pack for the download, and puts the properties of the compression and the original size before it.
    /// </summary>
    public static byte[] Pack(byte[] content)
    {
        // Leaves room for the head: the properties are only known after the compression.
        var packed = new MemoryStream();
        packed.SetLength(ResPackFile.HeadSize);
        packed.Position = ResPackFile.HeadSize;
        var settings = new LzmaEncoderProperties(eos: false, DictionarySize);
        byte[] properties;
        using (var coder = LzmaStream.Create(settings, isLzma2: false, packed))
        {
            properties = coder.Properties;
            coder.Write(content);
        }
        packed.Position = 0;
        packed.Write(properties);
        packed.Write(BitConverter.GetBytes(content.Length));
        return packed.ToArray();
    }
}
