using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>
/// Lists all accounts that were used on this device. The player can log on with one of them and remove the others from
/// the list.
/// </summary>
[Layout("LogonRes/UI/", "LogonWidget5")]
public sealed class LogonChangeAccout : LogonWnd
{
    [At("Logon")] private readonly PushButton m_Logon = null!;
    [At("List/Grid")] private readonly Grid m_Grid = null!;
    private string m_LastClickUID = "";

    private static AccountList Accounts => GlobalLogon.Instance.AccountList;

    public void RefreshAccoutList()
    {
        string[] names = [.. Accounts.AccountInfoList.Keys];
        m_Grid.Fill(names, ShowAccount);
        var chosenIndex = Array.IndexOf(names, m_LastClickUID);
        var tabs = new Tabs(m_Grid.Node.Children) { Chosen = chosenIndex };
        tabs.Changed += index => Select(names[index]);
        ShowSelection();
    }

    /// <summary>
    /// Removes an account from the list. If the next log-on would use it, the selected account takes its place.
    /// </summary>
    public void Delete(string name)
    {
        if (m_BaseWndObject is null)
            return;
        if (Remembered.AccountInfo.UID == name && Accounts.AccountInfoList.TryGetValue(m_LastClickUID, out var chosen))
            Remembered.AccountInfo = chosen;
        PlayerNames.Forget(name);
        if (!Accounts.Delete(name))
            return;
        // Saves the last used account again: another client may have saved the deleted one in its place.
        Remembered.SaveAccountData();
        RefreshAccoutList();
    }

    protected override void InitAndBindEvent()
    {
        ThirdLogon.Instance.m_blogon = false;
        m_Logon.Clicked += LogOn;
        // Players may have logged on in another client in the meantime.
        Accounts.LoadAccountData();
        m_LastClickUID = Remembered.AccountInfo.UID;
        var isListed = Accounts.AccountInfoList.ContainsKey(m_LastClickUID);
        if (!isListed)
            m_LastClickUID = Accounts.AccountInfoList.Keys.FirstOrDefault("");
        RefreshAccoutList();
    }

    private static void ShowAccount(Node row, string name)
    {
        row.Name = name;
        var player = PlayerNames.Of(name);
        row.SetText("Label", player);
        row.SetText("Account", player == name ? "" : name);
        row.OnClick("Delete", () => AskToDelete(name, player));
    }

    private void Select(string name)
    {
        m_LastClickUID = name;
        ShowSelection();
    }

    private void ShowSelection()
    {
        foreach (var row in m_Grid.Node.Children)
            row.At("Delete").Shown = row.Name != m_LastClickUID;
    }

    private static void AskToDelete(string account, string player)
    {
        var shownName = player == account ? account : $"{player} ({account})";
        // The message box separates the text from the account by "|", so the text must not contain one.
        var question = StringTable.Instance.GetString("Logon_Delete", shownName).Replace('|', ' ');
        var message = $"{question}|{account}";
        GlobalEffectMgr.Instance.ShowMessageBox(message, MssageType.AccountDelete, roomId: 0, exData: 0);
    }

    private void LogOn()
    {
        ShutDown();
        if (Accounts.AccountInfoList.TryGetValue(m_LastClickUID, out var account))
        {
            GlobalEffectMgr.Instance.ShowLoadingMessage();
            Logic?._Logon(account);
            return;
        }
        LogMgr.Log("当前没有这个账户,账户名是：" + m_LastClickUID);
        GoTo(LogonWnd_Status.LogonWnd_Init);
    }
}
