/*
 * Checks the steps that bind a phone to the account: asking the web site for a code, and hearing
 * from the server that the phone is proved. The web of the headless host is a ScriptedWeb, which
 * lists the requested addresses in Asked. A number waits in TempPhoneInfo and reaches PhoneInfo
 * once the server confirms it.
 */
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Headless;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Player;

public sealed class RoleOperateTests : IDisposable
{
    private const ulong Phone = 13800000000;

    private readonly TestRole m_Player = new();

    private ScriptedWeb Web => (ScriptedWeb)m_Player.Client.Host.Web;

    public void Dispose() => m_Player.Dispose();

    [Fact]
    public void A_code_is_asked_from_the_web_site_with_a_signed_number_and_a_failure_is_told()
    {
        ServerSetting.Instance.Website = "https://hall.example";
        FishConfig.Instance.m_FishUrl = new() { getCodeMd5 = "key" };
        var failures = new List<string>();
        News.Instance.Hear<OnGetPhoneVerificationNumReuslt>(e => failures.Add($"{e.IsSuccess} {e.Error}"));

        // The player's data has not arrived yet, so the client doesn't know of any bound phone.
        Assert.True(m_Player.Role.RoleOperate.OnGetPhoneVerificationNum(Phone));
        // The outcome arrives during later steps, not within the call, so the call returns true
        // even though the request then fails.
        m_Player.Client.Step(3);
        Assert.Equal(
            new Uri($"https://hall.example/api/sms/index?mobile={Phone}&token={Utility.GetMd5("key" + Phone)}"),
            Web.Asked[^1]
        );
        Assert.Equal(["False no network"], failures);
        Assert.Equal(Phone, GlobalLogon.Instance.AccountData.TempPhoneInfo.PhoneNumber);
    }

    [Fact]
    public void Whoever_has_bound_a_phone_gets_no_code_on_another()
    {
        m_Player.Receive(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity { UserEntityInfo = new() { Phone = Phone } });
        // The client may have asked for other things already, so the count is compared with this
        // one instead of 0.
        var asked = Web.Asked.Count;
        Assert.False(m_Player.Role.RoleOperate.OnGetPhoneVerificationNum(Phone + 1));
        Assert.Equal(asked, Web.Asked.Count);
        Assert.True(m_Player.Role.RoleOperate.OnResetGetPhoneVerificationNum());
    }

    [Fact]
    public void A_proved_phone_is_remembered_before_the_windows_hear_of_it()
    {
        var account = GlobalLogon.Instance.AccountData;
        account.TempPhoneInfo = new() { PhoneNumber = Phone };
        var seen = "";
        // The handler reads PhoneInfo while the event is being raised, so the test fails if the
        // number is stored only afterwards.
        News.Instance.Hear<tagEntityBindPhoneEvent>(e =>
            seen = $"{e.Result} {e.IsFirst} {e.EventType} {account.PhoneInfo.PhoneNumber}"
        );
        // ErrorID 55 counts as success here and reaches the listeners as EventType.
        m_Player.Receive(CMD_LC_BindPhone, new LC_Cmd_BindPhone { ErrorID = 55, IsFirstBind = true });
        Assert.Equal($"True True 55 {Phone}", seen);
        Assert.Equal("Your phone protects this account now.", m_Player.Tip);
    }
}
