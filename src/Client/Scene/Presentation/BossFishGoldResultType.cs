/*
 * Decides which template a result wheel loads and how its amount is formatted.
 */
namespace Dorvane.Client.Scene;

public enum BossFishGoldResultType : byte
{
    BOSS,
    HongBao,
}
