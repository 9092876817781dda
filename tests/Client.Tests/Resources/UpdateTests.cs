/*
 * Lets a client start against a local download server and checks which pack then lies in its data
 * folder and what its screen says. A test first writes a version file with Announce or
 * AnnouncePack, which names each pack's checksum, sizes and address; then it creates an
 * UpdatePlayer and runs frames with Until. Most of the cases need the pack that the constructor
 * publishes. The static packs are shared by the tests and must not be changed; folder, server and
 * faults are new for each test.
 */
using System.Text;
using Dorvane.Bake.Packs;
using Dorvane.Client.Config;
using Dorvane.Client.Resources.Packs;
using Dorvane.Client.Tests.Net;
using Dorvane.Engine.Headless;
using Dorvane.LocalHall.Downloads;

namespace Dorvane.Client.Tests.Resources;

/// <summary>The client's update at its start, from a real download server that may be slow or faulty.</summary>
public sealed class UpdateTests : IDisposable
{
    private const string PackName = "Android_SceneRes.dat";
    private const string Newer = """<Client resver="65537">1_0_0</Client>""";

    private static readonly byte[] m_OldPack = PackOf(("SceneRes/a.txt", Encoding.UTF8.GetBytes("old")));
    /// <summary>
    /// The noise makes the pack long enough for faults such as 50,000 bytes and then silence to
    /// strike in the middle.
    /// </summary>
    private static readonly byte[] m_NewPack = PackOf(
        ("SceneRes/a.txt", Encoding.UTF8.GetBytes("new")),
        ("SceneRes/b.bytes", Noise(120_000))
    );
    /// <summary>
    /// Static fields are initialized in the order of the text, so this one must stay below
    /// m_NewPack.
    /// </summary>
    private static readonly byte[] m_Packed = Publisher.Pack(m_NewPack);

    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("dorvane-server-");
    private readonly DownloadServer m_Server;

    public UpdateTests()
    {
        m_Server = new(new NetHost(), m_Folder.FullName);
        // The announcements write this name in lower case, so the download works only where the
        // lookup ignores case.
        Publish("packs/Scene.pack", m_Packed);
    }

    /// <summary>
    /// A row without a message must end in a complete update despite its fault; the others must
    /// show the message with its code and keep the old pack.
    /// </summary>
    public static TheoryData<Hour> Hours =>
        [
            new("a good one", _ => { }),
            new("a queue", faults => faults.Queue = 3),
            new("closes on the way, until small scrambled pieces get through", faults => faults.ClosesAfter = 3000),
            new("falls silent on the way", faults => faults.SilentAfter = 50_000),
            new("never sends a byte", faults => faults.SilentAfter = 0, "update_error", 106),
            new("spoils the file", faults => faults.Spoils = true, "res_save_error", 109),
            new("has a shorter file", faults => faults.IsShort = true, "update_error", 105),
        ];

    public void Dispose()
    {
        m_Server.Dispose();
        m_Folder.Delete(recursive: true);
    }

    [Theory, MemberData(nameof(Hours))]
    public async Task A_newer_pack_arrives_whole_or_leaves_the_old_one(Hour server)
    {
        AnnouncePack();
        server.Spoil(m_Server.Faults);
        using var player = new UpdatePlayer(m_Server, (PackName, m_OldPack));
        // Half a second is skipped in each frame if the server falls silent, so that the client's
        // patience runs out without a real wait.
        var skipped = m_Server.Faults.SilentAfter is null ? default : TimeSpan.FromSeconds(0.5);
        await player.Until(() => player.IsPast || player.Screen.Contains("ERROR"), skipped);

        if (server.Message is not null)
            Assert.Contains($"{StringTable.Instance.GetString(server.Message)}\n ERROR:{server.Code}", player.Screen);
        Assert.Equal(server.Message is null, player.IsPast);
        // Compared byte by byte: a mixture of the two packs would fail in either case.
        Assert.Equal(server.Message is null ? m_NewPack : m_OldPack, File.ReadAllBytes(player.PathOf(PackName)));
    }

    [Fact]
    public async Task Whenever_the_program_is_killed_a_whole_pack_lies_there()
    {
        AnnouncePack();
        // The client was killed during an earlier start, while it unpacked a file.
        using var player = new UpdatePlayer(m_Server, (PackName, m_OldPack), (PackName + ".new", [1, 2, 3]));
        var seen = new List<byte[]>();
        await player.Until(() =>
        {
            // Runs before each frame, so the pack is read at each moment at which the program
            // could be killed between frames. ReadAllBytes would throw if the file were missing
            // even once.
            seen.Add(File.ReadAllBytes(player.PathOf(PackName)));
            return player.IsPast;
        });
        // Arrays compare by reference, so the length tells the packs apart. A half-written pack
        // would appear as a third length.
        Assert.Equal([m_OldPack, m_NewPack], seen.DistinctBy(pack => pack.Length));
        Assert.False(File.Exists(player.PathOf(PackName + ".new")));
    }

    [Fact]
    public async Task A_full_disk_keeps_the_old_pack_and_says_so()
    {
        AnnouncePack();
        using var player = new UpdatePlayer(m_Server, (PackName, m_OldPack));
        // A folder of this name keeps the client from writing its new file, as a full disk would.
        Directory.CreateDirectory(player.PathOf(PackName + ".new"));
        await player.Until(() => player.Screen.Contains("ERROR:109"));
        Assert.Equal(m_OldPack, File.ReadAllBytes(player.PathOf(PackName)));
    }

    [Fact]
    public async Task A_newer_pack_is_used_once_its_set_is_loaded()
    {
        var assets = Directory.CreateDirectory(Path.Combine(m_Folder.FullName, "assets"));
        CopyFolder(
            Path.Combine(TestClient.Artifacts, "baked", "GlobalRes"),
            Path.Combine(assets.FullName, "GlobalRes")
        );
        var texts = Path.Combine(assets.FullName, "GlobalRes", "ServerSetting", "InnerStringTable_English.xml");
        // The changed word shows where the texts come from: "Aye" exists only in the pack
        // published here.
        File.WriteAllText(texts, File.ReadAllText(texts).Replace("<Confirm>OK<", "<Confirm>Aye<"));
        var pack = Publisher.Publish(ResType.GlobalRes, assets.FullName, m_Folder.FullName)!;
        Announce(
            $"""<GlobalRes crc="{pack.ResCrc}" unzipsize="{pack.ResUnzipSize}" size="{pack.ResSize}" url="{pack.ResUrl}"/>"""
        );

        using var player = new UpdatePlayer(m_Server);
        await player.Until(() => player.IsPast);
        Assert.Equal("Aye", StringTable.Instance.GetString("Confirm"));
        // Going on to the log-on shows that the start also completes with the replaced set.
        await player.Until(() => LogicManager.Instance.ActiveLogicType == LogicType.LOGIC_LOGON);
    }

    [Fact]
    public async Task Without_newer_packs_the_built_in_assets_serve()
    {
        Announce("", "<Client>1_0_0</Client>");
        using var player = new UpdatePlayer(m_Server, (PackName, m_OldPack));
        await player.Until(() => player.IsPast);
        // Not only is nothing downloaded: the pack left in the data folder is removed, so that it
        // can't hide the built-in assets.
        Assert.False(File.Exists(player.PathOf(PackName)));
    }

    [Fact]
    public async Task A_client_that_is_too_old_gets_the_page_of_the_new_one_and_quits()
    {
        // The rest of the version file may be in a format that the old client doesn't know.
        Announce("""<GlobalRes crc="of-a-new-kind"/>""", """<Client minver="1_0_1" resver="65538">1_2_0</Client>""");
        using var player = new UpdatePlayer(m_Server);
        await player.Until(() => player.Screen.Contains("There is a newer version."));
        player.Player.Tap("Box/Face0/2");
        await player.Until(() => player.Host.HasQuit);
        // The address is the version file's download page with the channel added, and it is opened
        // once.
        Assert.Equal(["http://127.0.0.1/page?channelID=3"], ((HeadlessDevice)player.Host.Device).Browsed);
    }

    [Fact]
    public async Task A_client_that_may_be_replaced_updates_while_it_asks()
    {
        // The minimum is 1_0_0 and the newest 1_2_0, so the new client is offered but not
        // required. No button is tapped, and the update must finish all the same.
        AnnouncePack("""<Client minver="1_0_0" resver="65537">1_2_0</Client>""");
        using var player = new UpdatePlayer(m_Server);
        await player.Until(() => player.IsPast);
        Assert.Contains("1.2.0", player.Screen);
        Assert.True(File.Exists(player.PathOf(PackName)));
    }

    [Fact]
    public async Task An_announcement_may_hold_blanks_and_name_the_server_alone()
    {
        AnnouncePack("""<Client resver="65537"> 1_0_0 </Client>""", "127.0.0.1/fishpublish");
        using var player = new UpdatePlayer(m_Server);
        await player.Until(() => player.IsPast);
        Assert.Equal(m_NewPack, File.ReadAllBytes(player.PathOf(PackName)));
    }

    [Fact]
    public async Task A_pack_that_holds_more_than_was_announced_is_refused()
    {
        // Checksum and packed size are right and only the unpacked size is too small: 1000 for a
        // pack of more than 120,000 bytes. So the refusal has to come while unpacking.
        Announce(
            $"""<SceneRes crc="{Crc.Crc32(m_Packed)}" unzipsize="1000" size="{m_Packed.Length}" url="scene.pack"/>"""
        );
        using var player = new UpdatePlayer(m_Server, (PackName, m_OldPack));
        await player.Until(() => player.Screen.Contains("ERROR:109"));
        Assert.Equal(m_OldPack, File.ReadAllBytes(player.PathOf(PackName)));
    }

    [Fact]
    public async Task Packs_that_a_start_fails_on_are_gone_at_the_next()
    {
        const string tables = "Android_GlobalRes.dat";
        Announce("");
        // The stored pack is readable but holds a single empty file instead of the tables that the
        // start needs.
        using var player = new UpdatePlayer(m_Server, (tables, PackOf(("GlobalRes/a.txt", []))));
        // Both must hold at once: the error is on the screen and the pack is deleted, so the next
        // start can't fail on it again.
        await player.Until(() => player.Screen.Contains("ERROR:") && !File.Exists(player.PathOf(tables)));
    }

    /// <summary>
    /// Null publishes no file at all. The last row repeats "&lt;a&gt;" 200,000 times, which nests
    /// elements that deeply without closing one; the client must report this too, not crash.
    /// </summary>
    [Theory]
    [InlineData(null, "ERROR:102")]
    [InlineData("<Version><Net/></Version>", "ERROR:101")]
    [InlineData("""<!DOCTYPE a [<!ENTITY b "c">]><Version/>""", "ERROR:101")]
    [InlineData("<a>", "ERROR:101", 200_000)]
    public async Task A_version_file_that_is_missing_or_senseless_ends_the_start(
        string? file,
        string message,
        int times = 1
    )
    {
        if (file is not null)
            Publish(
                "version/Android_dorvane.desktop.xml",
                Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat(file, times)))
            );
        using var player = new UpdatePlayer(m_Server);
        await player.Until(() => player.Screen.Contains(message), TimeSpan.FromSeconds(0.1));
    }

    [Fact]
    public async Task The_screen_tells_the_place_in_the_queue_and_the_true_progress()
    {
        AnnouncePack();
        m_Server.Faults.Queue = 2;
        // Slow enough for several steps of the progress to be seen between frames.
        m_Server.Faults.Speed = 200_000;
        using var player = new UpdatePlayer(m_Server);
        var lines = new List<string>();
        await player.Until(() =>
        {
            lines.Add(player.Screen.Split('\n')[0]);
            return player.IsPast;
        });
        // Cuts each line at its first digit, so "Updating 12" and "Updating 57" count as one kind.
        // Distinct keeps the order in which the kinds first appeared.
        string[] kinds =
        [
            .. lines
                .Where(line => line.Length > 0)
                .Select(line => string.Concat(line.TakeWhile(letter => !char.IsDigit(letter))))
                .Distinct(),
        ];
        // Only the first four kinds are compared, so later lines may differ; with fewer than four
        // the range throws.
        Assert.Equal(
            [
                "Looking for updates ",
                "The server is busy. Players ahead of you: ",
                "Updating ",
                "Waiting to download. Players ahead of you: ",
            ],
            kinds[..4]
        );
        // The queue was set to 2, so the shown place must have moved on.
        Assert.Contains("The server is busy. Players ahead of you: 1", lines);
        Assert.True(lines.Where(line => line.StartsWith("Updating")).Distinct().Count() > 4);
    }

    private static byte[] PackOf(params (string, byte[])[] assets)
    {
        var pack = new MemoryStream();
        AssetPack.Write(pack, assets);
        return pack.ToArray();
    }

    /// <summary>
    /// The seed is fixed, so the packs and their checksums are the same in each run.
    /// </summary>
    private static byte[] Noise(int size)
    {
        var noise = new byte[size];
        new Random(1).NextBytes(noise);
        return noise;
    }

    /// <summary>
    /// Creates each file's folder before copying. Empty folders are left out, and a file that
    /// already exists at the target makes File.Copy throw.
    /// </summary>
    private static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var place = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Copy(file, place);
        }
    }

    /// <summary>
    /// Writes the version file that the client reads first, replacing an earlier one. The arguments
    /// go into the XML unescaped, so a test can pass whole elements, odd ones or none. The port is
    /// the running server's, which must therefore exist before this is called.
    /// </summary>
    private void Announce(string packs, string client = Newer, string server = "ftp://127.0.0.1/fishpublish") =>
        Publish(
            "version/Android_dorvane.desktop.xml",
            Encoding.UTF8.GetBytes(
                $"""
                <Version>
                  <Net resftp="ftp://127.0.0.1/fishpublish/packs/" runftp="{server}" download="http://127.0.0.1/page" ftpport="{m_Server.Port}">
                    <IP port="7">127.0.0.1</IP>
                    <FTP port="{m_Server.Port}" dx="1">127.0.0.1</FTP>
                  </Net>
                  {client}
                  {packs}
                </Version>
                """
            )
        );

    /// <summary>
    /// Paths are relative to the server's fishpublish folder, which the addresses in the version
    /// file also name.
    /// </summary>
    private void Publish(string path, byte[] content)
    {
        var place = Path.Combine(m_Folder.FullName, "fishpublish", path);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        File.WriteAllBytes(place, content);
    }

    /// <summary>
    /// The checksum and size describe the packed bytes as they travel, unzipsize the pack after
    /// unpacking.
    /// </summary>
    private void AnnouncePack(string client = Newer, string server = "ftp://127.0.0.1/fishpublish") =>
        Announce(
            $"""<SceneRes crc="{Crc.Crc32(m_Packed)}" unzipsize="{m_NewPack.Length}" size="{m_Packed.Length}" url="scene.pack"/>""",
            client,
            server
        );

    /// <summary>
    /// A way in which the server behaves, and the message and error code that the player then sees; null and 0 if the
    /// update succeeds.
    /// </summary>
    public sealed record Hour(string Name, Action<DownloadFaults> Spoil, string? Message = null, int Code = 0)
    {
        /// <summary>
        /// A record would otherwise print all its properties; this way the test's name shows just
        /// the case.
        /// </summary>
        public override string ToString() => Name;
    }
}
