using Dorvane.Client.Player;

namespace Dorvane.Client.LogOn;

/// <summary>
/// The log-on's windows that open in the lobby, such as the choice of a nickname, and the replies to its message boxes.
/// </summary>
internal sealed class LogOnFeature : IFeature
{
    private readonly ReconnectOrLogon m_ReconnectOrLogon = new();
    private readonly LogonChangeNickName m_ChangeNickName = new();
    private readonly HallLogicUI_RealnameAuth m_RealName = new();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.LastingWindows.AddRange([m_ReconnectOrLogon, m_ChangeNickName, m_RealName]);
        windows.ShowReconnectOrLogonWnd = () => m_ReconnectOrLogon.OpenUI(OpenUIStyle.None);
        windows.CloseReconnectOrLogonWnd = m_ReconnectOrLogon.ShutDown;
        windows.ShowChangeNickName = m_ChangeNickName.ShowChangeNickName;
        windows.ShutDownChangeNickname = m_ChangeNickName.ShutDown;
        windows.ShowRealnameAuth = () => m_RealName.OpenUI(OpenUIStyle.None);
        windows.ShutDownRealnameAuth = m_RealName.ShutDown;
        windows.Updated += m_RealName.Update;
        windows.IsNaming = () => !m_ChangeNickName.isNull;
        windows.Answers.On(MssageType.BindWeixinAccount, static _ =>
            new MessageRule(Layout: 0, Confirm: ChatAppLogon.AskToBind, IsSilent: true)
        );
        windows.Answers.On(MssageType.BeginAnew, static _ =>
            new MessageRule(Layout: 3, Confirm: () => LogonRuntime.LogonLogic?.BeginAnew())
        );
        windows.Answers.On(MssageType.AccountDelete, static ask =>
        {
            var (question, account) = ask.Parts;
            return new MessageRule(Layout: 3, Delete) { Text = question };

            void Delete() => LogonRuntime.LogonLogicUI?.ChangeAccout.Delete(account);
        });

        news.Hear<tagUserOperationEvent>(static e =>
        {
            var isRenamed = e.pCode == UserOperateMessage.UOM_Role_NickName_Sucess;
            var isNewAccount = e.pCode == UserOperateMessage.UOM_Role_ResetAccount_Sucess;
            if (isRenamed || isNewAccount)
                GlobalLogon.Instance.KeepName();
        });
        news.Hear<tagRoleResetBindPhoneEvent>(static _ => LogMgr.Log("接收到重新绑定手机的事件"));
    }
}
