/*
 * Passes message box and loading message calls on to the one HallMessage that it creates for
 * itself. GlobalInit is what runs that object's Init; the manager's own Init, Update and Clear do
 * nothing, so a true from Init says nothing about the message box.
 */
using Dorvane.Client.App;

namespace Dorvane.Client.Resources;

/// <summary>Short effects that belong to no state, and the way to the global message box.</summary>
public sealed class GlobalEffectMgr : Singleton<GlobalEffectMgr>
{
    public HallMessage Message { get; } = new();

    public void GlobalInit() => Message.Init();

    public bool Init() => true;

    public void Update(float delta)
    {
    }

    public void Clear()
    {
    }

    public void ShowMessageBox(string strMsg, MssageType type, uint roomId, uint exData) => Message.ShowMessageBox(strMsg, type, roomId, exData);

    public void ShowLoadingMessage() => Message.ShowLoadingMessage();

    public void CloseLoadingMessage() => Message.ShutDown(HallMessage.MessageType.loading);

    public void ShutDownMessage(HallMessage.MessageType type) => Message.ShutDown(type);

    public void ShutDownMsgBox() => Message.ShutDown();
}
