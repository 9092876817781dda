namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleTaskManager : RoleManager
{
    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param) { }
}
