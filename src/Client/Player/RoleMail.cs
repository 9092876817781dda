namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleMail : RoleManager
{
    public void UpdateByNewDay() { }
    public void ReadAllMail() { }
}
