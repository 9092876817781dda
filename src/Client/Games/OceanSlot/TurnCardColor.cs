/*
 * RolePloom sends these values to the hall as bytes, so their order matters.
 */
namespace Dorvane.Client.Games.OceanSlot;

public enum TurnCardColor : byte
{
    Red,
    Black,
    Invalid = byte.MaxValue,
}
