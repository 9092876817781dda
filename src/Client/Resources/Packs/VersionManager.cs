using System.Buffers.Binary;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources.Packs;

/// <summary>Remembers which version of each pack is installed, so that only changed packs are downloaded.</summary>
public sealed class VersionManager
{
    private const int CrcSize = 4;
    private const int FileSize = CrcSize + CrcSize * (int)ResType.MAX;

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
            {
                var entry = record.AsSpan(OffsetOf(type));
                BinaryPrimitives.WriteUInt32LittleEndian(entry, m_ResVer[type].ResCrc);
            }

            var entriesCrc = Crc.Crc32(record.AsSpan(CrcSize));
            BinaryPrimitives.WriteUInt32LittleEndian(record, entriesCrc);
            RuntimeInfo.Instance.SaveLocalFile(RuntimeInfo.Instance.GetVersionFileName(), record);
        }
    }

    /// <summary>Forgets a deleted pack, so that the next one offered counts as new.</summary>
    public void Forget(ResType type) => m_ResVer[(int)type] = default;

    /// <summary>Position of a pack's CRC in the record, which begins with the CRC of all the others.</summary>
    private static int OffsetOf(int type) => CrcSize + CrcSize * type;

    private void ReadRecord()
    {
        var record = RuntimeInfo.Instance.GetLocalFile(RuntimeInfo.Instance.GetVersionFileName());
        if (record is not { Length: FileSize })
            return;

        var savedCrc = BinaryPrimitives.ReadUInt32LittleEndian(record);
        if (savedCrc != Crc.Crc32(record.AsSpan(CrcSize)))
            return;

        for (var type = ResType.GlobalRes; type < ResType.MAX; type++)
        {
            // Takes the size from the file itself: if it isn't the expected one, the file was changed from outside, and
            // the pack is downloaded again.
            var pack = new FileInfo(RuntimeInfo.Instance.GetResPersistentPath(type));
            var entry = record.AsSpan(OffsetOf((int)type));
            var crc = BinaryPrimitives.ReadUInt32LittleEndian(entry);
            m_ResVer[(int)type] = pack.Exists ? new(crc, (uint)pack.Length) : default;
        }
    }
}
