using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Friends;

/// <summary>Sends a friend request with a short message.</summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget4")]
public sealed class ApplyCodeWnd : BaseWnd
{
    [At("Message")] private readonly TextField m_UIInput = null!;
    [At("OK")] private readonly PushButton m_OK = null!;
    private uint m_UserID;
    private Action? m_EndFunc;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    /// <summary>
    /// Opens the window. If it is already open, the request goes to the new player, and the typed text stays.
    /// </summary>
    /// <param name="endFunc">Called when the hall has delivered the request.</param>
    public void ShowApplyCodeWnd(uint userID, Action? endFunc)
    {
        m_UserID = userID;
        m_EndFunc = endFunc;
        if (!IsShow())
            OpenUI(OpenUIStyle.ScaleFade);
    }

    public void EndFuncShow() => m_EndFunc?.Invoke();

    protected override void InitAndBindEvent()
    {
        m_OK.Clicked += OnOK;
        m_UIInput.Submitted += _ => OnOK();
        Focus(m_UIInput);
    }

    /// <summary>Sends the request. If the player has typed nothing, the field's hint is sent as his message.</summary>
    private void OnOK()
    {
        var message = m_UIInput.Text.Length == 0 ? m_UIInput.Hint : m_UIInput.Text;
        PlayerRole.Instance.RoleRelationRequest.SendRelationRequest(m_UserID, RoleRelation.Friend, message);
        PlayerRole.Instance.RelationManager.AddHaveInvite(m_UserID);
        CloseUI(null, CloseUIStyle.ScaleFade);
    }
}
