/*
 * Checks the texts for operation results in a baked string table, once per language. The test
 * reads the table straight from the baked XML, while a client in the same language shows the texts
 * one after another. Every name with the prefix UOM_ must be a member of UserOperateMessage or
 * stand in m_Others, and its text must fit the labels that the client draws for the tip.
 */
using System.Xml.Linq;
using Dorvane.Client.Player;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Tests.Player;

public class ResultTextTests
{
    /// <summary>Texts that the client requests by these names, although no result code has them.</summary>
    private static readonly HashSet<string> m_Others =
    [
        "UOM_Trov_ExitFailInHosting",
        "UOM_Trov_ExitFailInHosting2",
        "UOM_Ploom_ExitFailInHosting",
        "UOM_Quib_Bet_Failed",
        "UOM_Quib_ExitFailInHosting",
        "UOM_Role_NickName_Failed_5",
        "UOM_Logon_Register_Failed_5",
        "UOM_Logon_Register_Failed_7",
        "UOM_Logon_Register_Failed_8",
        "UOM_Logon_Register_Failed_9",
        "UOM_Logon_Register_psnotsame",
        "UOM_Logon_Register_codeError",
        "UOM_FetchPs_Notsame",
        "UOM_Operate_RealNameVerification_Finish",
        "UOM_Lottery_Notice",
        "UOM_Login_GetNoticeError",
        "UOM_Brolla_Normal_Sum",
        "UOM_Brolla_NextPage_Fail",
        "UOM_Brolla_FrontPage_Fail",
        "UOM_Brolla_LeaveRoom",
        "UOM_Car_HostCantLeave",
        "UOM_Brolla_HostLeave",
        "UOM_Brolla_UpHostFail",
        "UOM_Brolla_SnatchHost",
        "UOM_Brolla_JoinVip_Fail",
        "UOM_Brolla_JoinVip_Fail2",
        "UOM_Brolla_JoinVip_Fail3",
        "UOM_Brolla_AddGlobel_Failed_8",
        "UOM_Dial_AddGlobel_Failed_11",
        "UOM_Dial_AddGlobel_Failed_12",
    ];

    // With a misspelled key, the player would get no message for that result.
    [Theory, InlineData("English"), InlineData("ChineseSimplified")]
    public void Every_text_for_a_result_belongs_to_a_code_and_can_be_read_whole(string language)
    {
        using var client = new TestClient(language: language).ToLogOn();
        var table = XElement.Load(
            Path.Combine(TestClient.Artifacts, $"baked/GlobalRes/ServerSetting/InnerStringTable_{language}.xml")
        );
        foreach (var text in table.Elements().Where(text => text.Name.LocalName.StartsWith("UOM_")))
        {
            // Enum.TryParse minds the case here, so a key that differs from the code only in
            // capitals fails too. The name is passed as the message, so that a failure says which
            // key is wrong.
            Assert.True(
                m_Others.Contains(text.Name.LocalName) || Enum.TryParse<UserOperateMessage>(text.Name.LocalName, out _),
                text.Name.LocalName
            );
            GlobalHallUIMgr.Instance.ShowSystemTipsUI(text.Value, 1, false);
            // The client needs a step to bring up the tip before its labels are checked.
            client.Step();
            Assert.DoesNotContain(client.Stage.Windows.All<Label>(), label => label.Node.Visible && label.Overflows);
        }
    }
}
