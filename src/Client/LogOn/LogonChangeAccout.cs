using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.LogOn;

/// <summary>All accounts that were used on this device: one is chosen, the others can be forgotten.</summary>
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
        m_Grid.Fill(names, (row, name) =>
        {
            row.Name = name;
            row.SetText("Label", name);
            row.OnClick("Delete", () => Delete(name));
        });
        new Tabs(m_Grid.Node.Children) { Chosen = Array.IndexOf(names, m_LastClickUID) }.Changed += row => Select(names[row]);
        ShowSelection();
    }

    protected override void InitAndBindEvent()
    {
        ThirdLogon.Instance.m_blogon = false;
        m_Logon.Clicked += LogOn;
        var last = Remembered.AccountInfo.UID;
        m_LastClickUID = Accounts.AccountInfoList.ContainsKey(last) ? last : Accounts.AccountInfoList.Keys.FirstOrDefault("");
        RefreshAccoutList();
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

    private void Delete(string name)
    {
        if (Accounts.Delete(name))
            RefreshAccoutList();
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
