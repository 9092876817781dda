/*
 * Checks that the client remembers which resource pack it has installed, and that initializing the
 * server list again adds nothing to it. The constructor starts a client and puts a pack file of
 * seven bytes in place, which the tests record with Save. CheckVerAndCrc then returns true if the
 * pack must be fetched, and Knows turns that answer round.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Download;
using Dorvane.Client.Resources;
using Dorvane.Client.Resources.Packs;

namespace Dorvane.Client.Tests.Resources;

public sealed class VersionManagerTests : IDisposable
{
    private readonly TestClient m_Client = new();

    public VersionManagerTests()
    {
        m_Client.Step();
        File.WriteAllBytes(RuntimeInfo.Instance.GetResPersistentPath(ResType.SceneRes), new byte[7]);
    }

    private static string Record => RuntimeInfo.Instance.GetLocalPath("localnewver.dat");

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void A_saved_pack_is_known_at_the_next_start_until_its_file_or_its_record_changes()
    {
        new VersionManager().Save(new DownResData
        {
            ResType = ResType.SceneRes,
            ResCrc = 0x04030201,
            ResUnzipSize = 7,
        });
        var record = File.ReadAllBytes(Record);
        Assert.Equal(72, record.Length);
        // The CRC is stored with its lowest byte first, so 0x04030201 appears as 1, 2, 3, 4.
        Assert.Equal([1, 2, 3, 4], record[24..28]);
        Assert.True(Knows(0x04030201, 7));

        // Only the last of the 72 bytes changes, far behind the CRC, and still the record is
        // refused.
        File.WriteAllBytes(Record, [.. record[..71], 1]);
        Assert.False(Knows(0x04030201, 7));
        // With the good record back, only the pack's new length of eight bytes can cause the
        // refusal.
        File.WriteAllBytes(Record, record);
        File.WriteAllBytes(RuntimeInfo.Instance.GetResPersistentPath(ResType.SceneRes), new byte[8]);
        Assert.False(Knows(0x04030201, 7));
    }

    [Fact]
    public void A_deleted_pack_is_fetched_again_in_the_same_run()
    {
        var versions = ResManager.Instance.VersionManager;
        versions.Save(new DownResData { ResType = ResType.SceneRes, ResCrc = 5, ResUnzipSize = 7 });
        Assert.False(versions.CheckVerAndCrc(ResType.SceneRes, 5, 7));
        ResManager.Instance.DeleteRes(ResType.SceneRes);
        Assert.True(versions.CheckVerAndCrc(ResType.SceneRes, 5, 7));
    }

    [Fact]
    public void Servers_are_listed_once_however_often_the_game_returns_to_the_update()
    {
        var servers = ServerSetting.Instance.ServerList.Count;
        // Without this check, two empty lists would pass as equal.
        Assert.NotEqual(0, servers);
        ServerSetting.Instance.GlobalInit();
        Assert.Equal(servers, ServerSetting.Instance.ServerList.Count);
    }

    private static bool Knows(uint crc, uint size)
    {
        // A new manager has seen no call of Save, so what it knows comes from the disk.
        var next = new VersionManager();
        next.Init();
        return !next.CheckVerAndCrc(ResType.SceneRes, crc, size);
    }
}
