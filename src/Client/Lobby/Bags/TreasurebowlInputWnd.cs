using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Bags;

/// <summary>
/// Asks the player to confirm that he opens treasure bowls or gives them away. For a gift, it first asks for the
/// receiver's ID.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI6")]
public sealed class TreasurebowlInputWnd : BaseWnd
{
    private const int ShortestGameID = 6;
    private const float TipSeconds = 1.5f;
    private const float ScaleSeconds = 0.2f;

    [At("1")] private readonly PushButton m_Ok = null!;
    [At("2")] private readonly Node m_InputObj = null!;
    [At("2/0")] private readonly TextField m_UIInput = null!;
    [At("3")] private readonly Node m_TipsObj = null!;
    [At("3/0")] private readonly Label m_TipsLabel = null!;
    private uint m_BagEntryID;
    private uint m_ItemSum;
    private TreasurebowlType m_Type;

    /// <summary>Raised when the player has confirmed and the request was sent to the hall.</summary>
    public event Action? Asked;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    protected override bool IsPopUp => true;

    /// <summary>Game ID of the player who gets the bowls.</summary>
    public uint Receiver { get; private set; }

    /// <param name="itemOnlyID">ID of the bowls' entry in the player's bag.</param>
    public void ShowWnd(uint itemOnlyID, uint itemSum, TreasurebowlType type)
    {
        m_BagEntryID = itemOnlyID;
        m_ItemSum = itemSum;
        m_Type = type;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        m_Ok.Clicked += OnOk;
        m_UIInput.Submitted += _ => m_Ok.Click();
        if (m_Type == TreasurebowlType.Treasurebowl_Useing)
            AskToConfirm(StringTable.Instance.GetString("Treasurebowl_Tips1", m_ItemSum));
    }

    private void AskToConfirm(string question)
    {
        m_InputObj.Shown = false;
        m_TipsObj.Shown = true;
        m_TipsLabel.Text = question;
    }

    private void OnOk()
    {
        var isTypingReceiver = m_InputObj.Shown;
        if (isTypingReceiver)
        {
            TakeNumber(m_UIInput.Text);
            return;
        }
        var bag = PlayerRole.Instance.ItemManager;
        bool isSent;
        if (m_Type == TreasurebowlType.Treasurebowl_Useing)
            isSent = bag.OnUseItem(m_BagEntryID, m_ItemSum);
        else
            isSent = bag.OnAcceptItemByGameID(Receiver, m_BagEntryID, m_ItemSum);
        if (isSent)
            Asked?.Invoke();
        CloseUI(null, CloseUIStyle.None);
    }

    /// <summary>Reads the receiver's ID from the field, and asks the player to confirm the gift.</summary>
    private void TakeNumber(string text)
    {
        if (text.Length < ShortestGameID)
        {
            Tip("Treasurebowl_InputId", TipSeconds);
            return;
        }
        const NumberStyles style = NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite;
        var isNumber = uint.TryParse(text, style, CultureInfo.InvariantCulture, out var number);
        if (!isNumber || number == 0)
        {
            Tip("Treasurebowl_InputId2", TipSeconds);
            return;
        }
        Receiver = number;
        TweenControl.TweenScaleEffect(m_BaseWndObject, ScaleSeconds, from_rate: 0.5f, to_rate: 1, isfrom: true, 0);
        AskToConfirm(StringTable.Instance.GetString("Treasurebowl_Tips2", text, m_ItemSum));
        // The same button now confirms the gift. It is disabled for a moment, because a second press may still be
        // meant for the ID.
        m_Ok.Pause(ButtonVerbs.Moment);
    }
}
