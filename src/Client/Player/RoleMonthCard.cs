namespace Dorvane.Client.Player;

/// <summary>Not built yet: what others already call has its place here until then.</summary>
public sealed class RoleMonthCard : RoleManager
{
    public bool IsInMonthCard() => false;
    public bool IsMonthCardByShopID(uint shopID) => false;
}
