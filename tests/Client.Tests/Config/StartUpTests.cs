/*
 * Runs a whole TestClient from its start towards the log-on and checks how the configuration
 * tables are read on the way. Two tests use the shipped tables. The third wraps the host's assets
 * in SpoiledAssets, whose Open passes every path through but one, and either withholds that file
 * or sends its bytes through Change. It then steps the client until Message finds a visible error
 * label, and checks the label, the log and the logic type, which must still be LOGIC_INIT.
 */
using System.Text;
using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Config;

/// <summary>Starts the client with the shipped tables, and with one of them missing or damaged.</summary>
public class StartUpTests
{
    private const string Folder = "GlobalRes/ServerSetting/";

    [Fact]
    public void The_tables_are_read_one_a_frame_and_delay_the_log_on_by_less_than_two_seconds()
    {
        using var client = new TestClient();
        client.StepUntil(() => StartUpJobs.Instance.Started > 0, "the first job");
        var start = client.Host.Time.GetTimestamp();
        client.ToLogOn();

        // The lower bound is 39 * 0.02 = 0.78 seconds on the host's own clock, so a start that
        // reads all tables in one frame fails here just as one that takes over two seconds does.
        Assert.InRange(client.Host.Time.GetElapsedTime(start).TotalSeconds, 39 * 0.02, 2);
        Assert.NotEmpty(FishConfig.Instance.m_LanguageList);
        Assert.NotEmpty(FishSetting.Instance.FishDataList);
    }

    [Fact]
    public void An_English_player_reads_every_table_in_English()
    {
        using var client = new TestClient().ToLogOn();
        string?[] shown =
        [
            .. FishConfig.Instance.m_ItemInfo.m_ItemMap.Values.Select(static item => item.ItemName),
            .. LauncherSetting.Instance.LauncherDataList.Select(static cannon => cannon.name),
            LocalSetting.Instance.GetMatchTitle(0),
        ];
        // The Chinese characters used in the tables lie above U+2E80, so a single untranslated
        // letter is enough to fail. A missing name, which is null, fails too.
        Assert.DoesNotContain(shown, static text => text is null || text.Any(static letter => letter > '\u2E80'));
    }

    [Theory]
    [InlineData("FishConfig.bytes", Spoil.Lose, "资源加载失败:ServerSetting")]
    [InlineData("ErrorString.txt", Spoil.Lose, "资源加载失败:ServerSetting")]
    [InlineData("ServerSetting.bytes", Spoil.Lose, "There is no ServerSetting")]
    [InlineData("FishConfig.bytes", Spoil.LockAnew, "encrypted with another key")]
    [InlineData("FishConfig.bytes", Spoil.CutOff, "FishConfig is damaged")]
    [InlineData("FishConfig.bytes", Spoil.DropLast, "FishConfig has no ")]
    [InlineData("ServerSetting.bytes", Spoil.DropLast, "ServerSetting load failed.")]
    [InlineData("FishConfig.bytes", Spoil.DefineEntity, "DTD")]
    public void A_spoiled_table_ends_the_start_with_a_message_and_its_reason_in_the_log(
        string file,
        Spoil how,
        string reason
    )
    {
        // The callback can't use the variable client, which isn't assigned until the constructor
        // returns, so it reaches the host through RunningClient.Current.
        using var client = new TestClient(() =>
        {
            var host = (Engine.Headless.HeadlessHost)RunningClient.Current.Host;
            host.Assets = new SpoiledAssets(host.Assets, Folder + file, how);
        });
        var message = "";
        // Message returns an empty string until an error label is visible. The condition keeps the
        // text it found, so the label needn't be searched for again below.
        client.StepUntil(() => (message = Message(client)) != "", "a message");

        Assert.StartsWith(StringTable.Instance.GetString("res_load_err"), message);
        Assert.Contains(client.Host.Lines, line => line.Contains(reason, StringComparison.Ordinal));
        Assert.Equal(LogicType.LOGIC_INIT, LogicManager.Instance.ActiveLogicType);
    }

    private static string Message(TestClient client) =>
        client
            .Stage.Windows.All<Engine.Widgets.Label>()
            .FirstOrDefault(static label =>
                label.Node.Visible && label.Text.Contains("ERROR", StringComparison.Ordinal)
            )
            ?.Text
        ?? "";

    public enum Spoil
    {
        Lose,
        LockAnew,
        CutOff,
        DropLast,
        DefineEntity,
    }

    private sealed class SpoiledAssets(IAssets all, string spoiled, Spoil how) : IAssets
    {
        public IReadOnlyList<string> List(string folder) => all.List(folder);

        public Stream? Open(string path)
        {
            var stream = all.Open(path);
            if (stream is null || path != spoiled)
                return stream;
            // The real stream is read to its end and closed here. The caller gets a separate
            // stream over the changed bytes, or null, which is also how a file that doesn't exist
            // is reported.
            using (stream)
            {
                var bytes = new byte[stream.Length];
                stream.ReadExactly(bytes);
                return how == Spoil.Lose ? null : new MemoryStream(Change(bytes));
            }
        }

        /// <summary>
        /// Takes the encrypted file and returns an encrypted file again, except that CutOff
        /// shortens the encrypted bytes themselves. Lose never gets here, since Open answers it
        /// with null, so the default case handles DropLast.
        /// </summary>
        private byte[] Change(byte[] locked)
        {
            var cipher = AssetCipher.OfBuild;
            var plain = AssetCipher.OfBuild.Decrypt(locked);
            switch (how)
            {
                case Spoil.LockAnew:
                    return new AssetCipher("somebodyelseskey", "coralreef304").Encrypt(plain);
                case Spoil.CutOff:
                    return locked[..^5];
                case Spoil.DefineEntity:
                    return cipher.Encrypt([.. "<!DOCTYPE FishConfig [<!ENTITY a \"a\">]>"u8, .. plain]);
                default:
                    var tables = XElement.Parse(Encoding.UTF8.GetString(plain));
                    // Only the last child element goes. What is left is still well-formed XML
                    // under the right key, so the failure must come from the check of the contents
                    // and not from the parser or the cipher.
                    tables.Elements().Last().Remove();
                    return cipher.Encrypt(Encoding.UTF8.GetBytes(tables.ToString()));
            }
        }
    }
}
