using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Sets a new password for an account that is bound to the player's phone. He requests the code by dragging the knob of
/// a slider.
/// </summary>
[Layout("LogonRes/UI/", "LogonWidget3")]
public sealed class ForgetPassWord : CodeWnd
{
    /// <summary>Distance that the knob must be dragged to request a code, in stage units.</summary>
    private const float UnitsToPull = 0.6f * Stage.UnitsOfWorld;

    /// <summary>Start of the names of chat app accounts, which have no password.</summary>
    private const string ChatAppName = "WeiXin";

    /// <summary>Stands for no choice: the player still has to choose an account.</summary>
    private static readonly (string Name, uint UserID) m_NoAccount = ("", 0);

    [At("Account")] private readonly PushButton m_AccountNum = null!;
    [At("Account/Label")] private readonly Label m_AccountChoose = null!;
    [At("Slide")] private readonly Node m_Slide = null!;
    [At("Code")] private readonly TextField m_Code = null!;
    [At("Password")] private readonly TextField m_Password = null!;
    [At("Again")] private readonly TextField m_Again = null!;
    [At("Confirm")] private readonly PushButton m_Confirm = null!;
    [At("Accounts")] private readonly TouchArea m_Accounts = null!;
    [At("Accounts/List/Grid")] private readonly Grid m_Grid = null!;
    private PullKnob m_Knob = null!;
    private (string Name, uint UserID) m_Chosen = m_NoAccount;

    protected override CodeWait Wait => CodeWait.Instance;

    /// <summary>
    /// Shows the accounts that the server has found for the phone, except chat app accounts. The server sends up to ten
    /// names of fixed length, and their user IDs.
    /// </summary>
    public void ShowAllAccount(char[] accountArray, uint[] iUserIDArray, byte accountNum)
    {
        if (m_BaseWndObject is null)
            return;
        var names = accountArray.Chunk(FishDataInfo.Max_AccountName).Select(Utility.CharToString);
        var found = names.Zip(iUserIDArray).Take(accountNum);
        var accounts = new List<(string Name, uint UserID)>();
        foreach (var (name, userID) in found)
            if (!name.StartsWith(ChatAppName, StringComparison.Ordinal))
                accounts.Add((name, userID));
        m_Grid.Fill(accounts, ShowAccount);
        m_Accounts.Node.Shown = true;
    }

    /// <summary>Logs on with the new password, which the server has accepted.</summary>
    public void LogOn()
    {
        var account = new AccountInfo(m_Chosen.Name, m_Password.Text);
        Wait.Stop();
        ShutDown();
        GlobalEffectMgr.Instance.ShowLoadingMessage();
        Logic?.Logon(account);
    }

    protected override void InitAndBindEvent()
    {
        m_AccountNum.Clicked += AskForAccounts;
        m_PhoneInput.Submitted += _ => m_AccountNum.Click();
        m_Knob = new(m_Slide, OnPulled, UnitsToPull);
        m_Confirm.Clicked += Submit;
        m_Again.Submitted += _ => m_Confirm.Click();
        m_Accounts.Clicked += () => m_Accounts.Node.Shown = false;
        m_Accounts.Node.Shown = false;

        // If the player closed the window after requesting a code, he goes on with the account that the code is for.
        // ShowWaiting clears it if he requested the code too long ago.
        m_Chosen = Wait.Account;
        ShowWaiting(false);
        base.InitAndBindEvent();
        Focus(m_PhoneInput.Text.Length == 0 ? m_PhoneInput : m_Code);
    }

    protected override void ShowWaiting(bool isWaiting)
    {
        base.ShowWaiting(isWaiting);
        // The account was chosen for the last code. For the next one, the player has to choose again.
        if (!isWaiting && Wait.Left <= 0)
            m_Chosen = m_NoAccount;
        m_Knob.IsHeld = isWaiting;
        m_AccountNum.IsOn = !isWaiting;
        m_Knob.Text = StringTable.Instance.GetString("Ec_BindPhone_GetCode1");
        m_AccountChoose.Text =
            m_Chosen.Name.Length > 0 ? m_Chosen.Name : StringTable.Instance.GetString("Select_Account");
    }

    protected override void ShowSeconds(int seconds) =>
        m_Knob.Text = StringTable.Instance.GetString("Ec_BindPhone_GetCode", seconds);

    protected override void TellFailure(string error) => Tip("UOM_Operate_BindPhone_Failed_3", 1.5f);

    private void AskForAccounts()
    {
        if (CheckPhone())
            Logic?._GetAccount((long)ReadPhone(m_PhoneInput.Text));
    }

    private void ShowAccount(Node row, (string Name, uint UserID) account)
    {
        row.SetText("Label", account.Name);
        row.OnClick(() => Choose(account));
    }

    private void Choose((string Name, uint UserID) account)
    {
        m_Chosen = account;
        m_AccountChoose.Text = account.Name;
        m_Accounts.Node.Shown = false;
    }

    /// <summary>Requests a code. Returns false if something is missing, so that the knob slides back.</summary>
    private bool OnPulled()
    {
        if (!CheckPhone())
            return false;
        if (!CheckAccount())
            return false;
        AskForCode(m_Chosen);
        Focus(m_Code);
        return true;
    }

    /// <summary>Whether the player has chosen an account. If not, he is told so.</summary>
    private bool CheckAccount()
    {
        if (m_Chosen.UserID == 0)
            Tip("EC_BindPhone_AccountIsEmpty", 1.5f);
        return m_Chosen.UserID != 0;
    }

    private void Submit()
    {
        // Each check that fails tells the player what is missing.
        if (!CheckFilled(m_PhoneInput, "EC_BindPhone_PhoneIsEmpty"))
            return;
        if (!CheckAccount())
            return;
        if (!CheckFilled(m_Code, "Ec_BindPhone_codeempty"))
            return;
        if (!CheckFilled(m_Password, "UOM_Logon_Register_Failed_2"))
            return;
        if (m_Password.Text != m_Again.Text)
        {
            Tip("UOM_FetchPs_Notsame", 1.5f);
            return;
        }
        var phone = (long)ReadPhone(m_PhoneInput.Text);
        var code = ReadCode(m_Code.Text);
        Logic?._CheckCode(phone, code, m_Password.Text, m_Chosen.UserID);
    }
}
