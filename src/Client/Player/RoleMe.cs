/*
 * Reports the player's currency as 0, so HasFee refuses a contest whose SignCurrey is above 0.
 */
namespace Dorvane.Client.Player;

public sealed class RoleMe
{
    public uint GetCurrency() => 0;
}
