namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleGiff : RoleManager
{
    public void OnDayChange() { }
    public void OnNewDay() { }
}
