/*
 * Creates both windows once and hands the window manager the actions that open and close them,
 * together with the check that marks the ShareDay button as new.
 */
namespace Dorvane.Client.Lobby.Invite;

/// <summary>Registers the windows for the daily rewards and for inviting friends.</summary>
internal sealed class InviteFeature : IFeature
{
    private readonly HallLogicUI_ShareDay m_ShareDay = new();
    private readonly HallLogicUI_InviteFriend m_InviteFriend = new();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowShareDayWnd = () =>
        {
            // A further call while the window is shown does nothing, so it isn't opened over
            // itself.
            if (!m_ShareDay.IsShow())
                m_ShareDay.OpenUI(OpenUIStyle.ScaleFade);
        };
        windows.CloseShareDay = m_ShareDay.ShutDown;
        windows.ShowInviteFriend = () => m_InviteFriend.OpenUI(OpenUIStyle.ScaleFade);
        windows.HallButtons["ShareDay"] = static () => new(IsNew: HallLogicUI_ShareDay.IsShowShareDay());
        windows.LastingWindows.AddRange([m_ShareDay, m_InviteFriend]);
    }
}
