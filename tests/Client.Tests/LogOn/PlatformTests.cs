/*
 * Checks how answers from platform services turn into log-on states, remembered IDs and tips. Each
 * test starts from a client at the log-on and plays the outer side itself: a literal message from
 * a channel, the nested Service for a social network, or a scripted web reply for the chat app.
 * Results are read from singletons such as SDKMgr and LogonRuntime after the client has been
 * stepped, where the work needs frames. Two tests also search the host's Lines, in which no token
 * or open ID may appear.
 */
using System.Text;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.LogOn;
using Dorvane.Client.Platform;
using Dorvane.Engine.Headless;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Tests.LogOn;

public sealed class PlatformTests : IDisposable
{
    /// <summary>
    /// A fragment without braces, which the rows below insert into "data" with or without a token
    /// before it. The blanks at both ends keep its quotes apart from the raw string's delimiters.
    /// </summary>
    private const string Nemo =
        """ "uid":"7","channelLabel":"a","channelUid":"b","productCode":"c","channelCode":"d","customParams":"","userName":"Nemo" """;

    private readonly TestClient m_Client = new TestClient().ToLogOn();

    public void Dispose() => m_Client.Dispose();

    [Theory]
    [InlineData("""{"resultCode":112501,"data":{"token":"t",""" + Nemo + "}}", LoginState.LOGIN_OK)]
    [InlineData("""{"resultCode":"112501","data":{"token":"t",""" + Nemo + "}}", LoginState.LOGIN_OK)]
    [InlineData("""{"resultCode":112501,"data":{""" + Nemo + "}}", LoginState.LOGIN_NONE)]
    [InlineData("""{"resultCode":112500}""", LoginState.LOGIN_NONE)]
    [InlineData("""{"resultCode":160105}""", LoginState.LOGIN_NONE)]
    [InlineData("nonsense", LoginState.LOGIN_BEGIN)]
    public void A_channel_says_who_logged_in(string message, LoginState state)
    {
        // Starting from LOGIN_BEGIN tells two failures apart: a readable refusal, or a success
        // without a token, gives LOGIN_NONE, while an unreadable message leaves the state as it
        // was. The result code may be a number or a text.
        SDKMgr.Instance.SetLogonStateBegin();
        new Node().Add(new SDKSceneCallback()).LoginCallback(message);
        Assert.Equal(state, SDKMgr.Instance.LoginData.Result);
    }

    [Fact]
    public void Social_players_log_on_by_a_digest_and_those_who_change_their_mind_stay()
    {
        // A null user stands for a player who closed the service's window without logging in.
        var service = new Service { User = null };
        SDKFacebook.Instance.Service = service;
        SDKFacebook.Instance.Login(null);
        m_Client.Step(3);
        Assert.Equal(LogonState.LOGON_INIT, LogonRuntime.LogonLogic!.State);

        service.User = new("100", "nemo@reef.invalid", "token");
        var seen = (OpenID: "", Token: "");
        SDKFacebook.Instance.LoggedOn += (openid, token) => seen = (openid, token);
        SDKFacebook.Instance.Login(null);
        m_Client.Step(3);
        // MD5 of "Qxj100vXZ".
        Assert.Equal(("fba95f33b2ff026192770a951b309efb", "token"), seen);
        // The digest is known to be filled in by now; an empty text would be found in every line
        // and fail this check.
        Assert.DoesNotContain(m_Client.Host.Lines, line => line.Contains("token") || line.Contains(seen.OpenID));
    }

    [Fact]
    public void The_chat_app_logs_the_player_on_and_is_remembered_for_some_hours()
    {
        // Only the request for the user's data is answered. The one for the picture fails, and the
        // log-on has to go on without it.
        ServerSetting.Instance.Website = "http://reef.invalid";
        ((ScriptedWeb)m_Client.Host.Web).Answer = address =>
            address.AbsolutePath == "/api/normal/wechatuserinfo"
                ? new(
                    Encoding.UTF8.GetBytes(
                        """{"Status":"1","data":{"openid":"oX-7_a","nickname":"Nemo","headimgurl":"http://reef.invalid/nemo.png"}}"""
                    )
                )
                : WebReply.Failed("no picture");
        SceneMain.Instance.OnWXAuthed("code");
        m_Client.StepUntil(() => LogonRuntime.LogonLogic!.State == LogonState.LOGON_WEIXIN_LOGINNING, "the log-on");
        Assert.Equal("oX-7_a", ChatAppFile.Read());

        // Once the full saving time has passed, the ID no longer counts as remembered.
        m_Client.Host.Time.Step(TimeSpan.FromHours(FishConfig.Instance.m_openid.saveTime));
        Assert.Null(ChatAppFile.Read());

        // An ID from outside must not be able to write into another folder.
        ChatAppFile.Write("../../nemo");
        // A valid ID written just now would be readable, so null shows that this one was rejected
        // and not that it had expired.
        Assert.Null(ChatAppFile.Read());
        Assert.DoesNotContain(m_Client.Host.Lines, line => line.Contains("oX-7_a"));
    }

    [Fact]
    public void A_link_is_shared_over_the_clipboard_and_told_only_when_it_is_there()
    {
        NativeInterface.WeiXinShareUrl("http://reef.invalid", "", "", true);
        m_Client.Step();
        Assert.Equal("http://reef.invalid", m_Client.Host.Device.Clipboard);
        // Comparing the whole list also proves that the tip is shown just once.
        Assert.Equal([Journey.Text("CopySucdess")], m_Client.Player.Texts("SystemTips_Dlg"));
    }

    /// <summary>
    /// Answers at once with completed tasks, so a few steps are enough for the client to take up
    /// the result.
    /// </summary>
    private sealed class Service : ISocialService
    {
        public SocialUser? User { get; set; }

        public bool IsAvailable => true;

        public Task<SocialUser?> LogIn() => Task.FromResult(User);

        public Task<bool> Share(string address) => Task.FromResult(true);

        public void Note(string what) { }
    }
}
