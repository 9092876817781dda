/*
 * Plays a client against a local download server through one theory: publish two packs, log on,
 * open the games window, tap a game whose pack is missing, wait for the download, then tap again
 * to join. Each row damages the server in its own way, and rows with an expected message must
 * recover after the faults are lifted. xUnit builds the class anew for each row, so folder, server
 * and faults aren't shared between rows.
 */
using System.Text;
using Dorvane.Bake.Packs;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Panels;
using Dorvane.Client.Resources;
using Dorvane.Client.Tests.Games;
using Dorvane.Client.Tests.Net;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.Client.Tests.Resources;

/// <summary>A sub-game whose pack has to be downloaded from a real server.</summary>
public sealed class GamePackTests : IDisposable
{
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("dorvane-server-");
    private readonly DownloadServer m_Server;

    public GamePackTests() => m_Server = new(new NetHost(), m_Folder.FullName);

    /// <summary>
    /// The last value is the string table's key for the message the player must see, or null if the
    /// client has to get through without help.
    /// </summary>
    public static TheoryData<string, Action<DownloadFaults>, string?> Hours =>
        new()
        {
            { "slow", static faults => faults.Speed = 60_000, null },
            { "queue", static faults => faults.Queue = 20, null },
            { "breaks off", static faults => faults.ClosesAfter = 3000, null },
            { "spoils", static faults => faults.Spoils = true, "res_save_error" },
            { "says nothing", static faults => faults.SilentAfter = 0, "update_error" },
        };

    public void Dispose()
    {
        // The server goes first, since it serves files from the folder that is deleted next.
        m_Server.Dispose();
        m_Folder.Delete(recursive: true);
    }

    [Theory, MemberData(nameof(Hours))]
    public async Task A_game_is_fetched_at_the_first_tap_and_opens_at_a_later_one(
        string hour,
        Action<DownloadFaults> spoil,
        string? fault
    )
    {
        // The tapped game needs BrollaRes; QuibRes is there to show at the end that its pack
        // wasn't fetched along with it.
        Publish("BrollaRes/new.txt", "QuibRes/other.txt");
        using var player = new UpdatePlayer(m_Server);
        await player.Until(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON);
        var game = new TestGame();
        GlobalHallUIMgr.Instance.GameLogicMgr.Add(game);
        new MiniGamesWnd().OpenUI(OpenUIStyle.None);
        await player.Until(() => player.Screen.Contains("Install"));

        // Set after the log-on, so that the client's own start runs against a server without
        // faults.
        spoil(m_Server.Faults);
        Tap();
        // The second tap comes while the pack is still missing, and must not join the game either.
        Tap();
        var steps = new HashSet<string>();
        // In the two cases with a long wait, each frame skips a second: the client must keep waiting in a queue, and
        // give up only a silent server.
        var skipped = TimeSpan.FromSeconds(hour is "queue" or "says nothing" ? 1 : 0);
        // Add returns false for a text seen before, so the wait ends at a new text that appears
        // while no download is running.
        await player.Until(
            () => steps.Add(player.Screen) && MiniGameUpdate.Instance.CurDownType == ResType.MAX,
            skipped
        );
        Assert.Equal(0, game.Joins);
        Assert.Contains(steps, static screen => screen.Contains('%'));

        if (fault is not null)
        {
            await player.Until(() => player.Screen.Contains(StringTable.Instance.GetString(fault)));
            // Both faults are lifted whichever was set, and the next tap has to start the download
            // afresh.
            m_Server.Faults.Spoils = false;
            m_Server.Faults.SilentAfter = null;
            Tap();
            await player.Until(static () => !MiniGameUpdate.Instance.IsNeedUpdate(ResType.BrollaRes));
        }
        Tap();
        Assert.Equal(1, game.Joins);
        // Publish writes each file's own path into it, so this text proves that the asset came
        // from the downloaded pack.
        Assert.Equal(
            "BrollaRes/new.txt",
            ResManager.Instance.LoadObject<TextAsset>("new", "BrollaRes/", ResType.BrollaRes)?.Text
        );
        Assert.True(MiniGameUpdate.Instance.IsNeedUpdate(ResType.QuibRes));
    }

    private static void Tap() => MiniGameWndItem.OnBtnClick(GameKind.GameKind_Sumbalo, 0);

    /// <summary>
    /// Publishes one pack for each folder. Each text file contains its own path; random data makes the download take a
    /// while.
    /// </summary>
    private void Publish(params string[] files)
    {
        var assets = Path.Combine(m_Folder.FullName, "assets");
        foreach (var folder in (string[])["InnerRes", .. files.Select(static file => Path.GetDirectoryName(file)!)])
            Directory.CreateDirectory(Path.Combine(assets, folder));
        File.Copy(
            Path.Combine(TestClient.Artifacts, "baked", "InnerRes", "Version.xml"),
            Path.Combine(assets, "InnerRes", "Version.xml")
        );
        var noise = new byte[60_000];
        // The fixed seed gives the same bytes in each run, and random bytes hardly shrink when
        // packed.
        new Random(1).NextBytes(noise);
        foreach (var file in files)
        {
            File.WriteAllText(Path.Combine(assets, file), file, Encoding.UTF8);
            File.WriteAllBytes(Path.Combine(assets, Path.ChangeExtension(file, ".noise")), noise);
        }
        Publisher.Publish(assets, m_Folder.FullName, "dorvane.desktop", "1_0_0");
    }
}
