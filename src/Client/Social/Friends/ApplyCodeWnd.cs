using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Social.Friends;

/// <summary>A few words to somebody whose friend the player wants to be.</summary>
[Layout("ExtraRes/UI/Predab/FriendsSys/", "FriendSysWidget4")]
public sealed class ApplyCodeWnd : BaseWnd
{
    [At("Message")] private readonly TextField m_UIInput = null!;
    [At("OK")] private readonly PushButton m_OK = null!;
    private uint m_UserID;
    private Action? m_EndFunc;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    /// <summary>Open already, it turns to the other player; what was typed stays.</summary>
    /// <param name="endFunc">Once the hall has passed it on.</param>
    public void ShowApplyCodeWnd(uint userID, Action? endFunc)
    {
        (m_UserID, m_EndFunc) = (userID, endFunc);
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

    /// <summary>Whoever writes nothing says what the field proposes.</summary>
    private void OnOK()
    {
        PlayerRole.Instance.RoleRelationRequest.SendRelationRequest(m_UserID, RoleRelation.Friend, m_UIInput.Text.Length == 0 ? m_UIInput.Hint : m_UIInput.Text);
        PlayerRole.Instance.RelationManager.AddHaveInvite(m_UserID);
        CloseUI(null, CloseUIStyle.ScaleFade);
    }
}
