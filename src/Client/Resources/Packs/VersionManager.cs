using System.Buffers.Binary;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources.Packs;

/// <summary>Remembers which version of each pack is installed, so that only changed packs are downloaded.</summary>
public sealed class VersionManager
{
    private const int FileSize = 4 + 4 * (int)ResType.MAX;

    private readonly ResVersion[] m_ResVer = new ResVersion[(int)ResType.MAX];
    private readonly Lock m_Saving = new();

    public void Init()
    {
        lock (m_Saving)
            ReadRecord();
    }

    /// <summary>Whether the pack that a server offers differs from the installed one.</summary>
    public bool CheckVerAndCrc(ResType type, uint crc, uint unzipSize) =>
        m_ResVer[(int)type] != new ResVersion(crc, unzipSize);

    /// <summary>Records the version of a pack that has just been saved.</summary>
    public void Save(DownResData pack)
    {
        lock (m_Saving)
        {
            m_ResVer[(int)pack.ResType] = new(pack.ResCrc, pack.ResUnzipSize);
            var record = new byte[FileSize];
            for (var type = 0; type < m_ResVer.Length; type++)
                BinaryPrimitives.WriteUInt32LittleEndian(record.AsSpan(OffsetOf(type)), m_ResVer[type].ResCrc);
            BinaryPrimitives.WriteUInt32LittleEndian(record, Crc.Crc32(record.AsSpan(4)));
            RuntimeInfo.Instance.SaveLocalFile(RuntimeInfo.Instance.GetVersionFileName(), record);
        }
    }

    /// <summary>Forgets a deleted pack, so that the next one offered counts as new.</summary>
    public void Forget(ResType type) => m_ResVer[(int)type] = default;

    /// <summary>Position of a pack's CRC in the record, which begins with the CRC of all the others.</summary>
    private static int OffsetOf(int type) => 4 + 4 * type;

    private void ReadRecord()
    {
        var record = RuntimeInfo.Instance.GetLocalFile(RuntimeInfo.Instance.GetVersionFileName());
        if (record is not { Length: FileSize })
            return;

        if (BinaryPrimitives.ReadUInt32LittleEndian(record) != Crc.Crc32(record.AsSpan(4)))
            return;

        for (var type = ResType.GlobalRes; type < ResType.MAX; type++)
        {
            // Takes the size from the file itself: if it isn't the expected one, the file was changed from outside, and
            // the pack is downloaded again.
            var pack = new FileInfo(RuntimeInfo.Instance.GetResPersistentPath(type));
            var crc = BinaryPrimitives.ReadUInt32LittleEndian(record.AsSpan(OffsetOf((int)type)));
            m_ResVer[(int)type] = pack.Exists ? new(crc, (uint)pack.Length) : default;
        }
    }
}
