using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Changes to a player's gender and face, and to whether others can see his location.</summary>
internal sealed class Looks : Feature
{
    /// <summary>
    /// ID of the last built-in face. Players can choose only these here; <see cref="HeadPictures"/> handles uploaded
    /// pictures.
    /// </summary>
    private const uint LastFace = 23;

    public Looks(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_ChangeRoleGender>(CMD_CL_ChangeRoleGender, ChangeGender);
        OnPlayer<CL_Cmd_ChangeRoleNormalFaceID>(CMD_CL_ChangeRoleNormalFaceID, ChangeFace);
        OnPlayer<CL_Cmd_ChangeRoleIsShowIpAddress>(CMD_CL_ChangeRoleIsShowIpAddress, ShowLocation);
    }

    private void ChangeGender(Player player, CL_Cmd_ChangeRoleGender cmd)
    {
        if (player.Role.bGender == cmd.bGender)
            return;
        var config = Hall.Config.m_SystemConfig;
        if (!TryPay(player, config.ChangeGenderNeedItemID, config.ChangeGenderNeedItemSum))
            return;
        player.Role.bGender = cmd.bGender;
        player.Send(CMD_LC_ChangeRoleGender, new LC_Cmd_ChangeRoleGender { bGender = cmd.bGender });
        Hall.Get<Neighbours>().Tell(
            player, CMD_LC_TableChangeRoleGender, new LC_Cmd_TableChangeRoleGender { bGender = cmd.bGender }
        );
    }

    private void ChangeFace(Player player, CL_Cmd_ChangeRoleNormalFaceID cmd)
    {
        if (cmd.dwFaceID > LastFace)
            return;
        player.Role.dwFaceID = cmd.dwFaceID;
        player.Send(CMD_LC_ChangeRoleFaceID, new LC_Cmd_ChangeRoleFaceID { dwFaceID = cmd.dwFaceID });
        Hall.Get<Neighbours>().Tell(
            player,
            CMD_LC_TableChangeRoleFaceID,
            new LC_Cmd_TableChangeRoleFaceID { dwDestFaceID = cmd.dwFaceID }
        );
    }

    private static void ShowLocation(Player player, CL_Cmd_ChangeRoleIsShowIpAddress cmd)
    {
        player.Role.IsShowIPAddress = cmd.IsShowIpAddress;
        player.Send(
            CMD_LC_ChangeRoleIsShowIpAddress,
            new LC_Cmd_ChangeRoleIsShowIpAddress { IsShowIpAddress = cmd.IsShowIpAddress }
        );
    }

    /// <summary>
    /// Takes items from the player's bag. For missing ones he pays the price in the table FishConvertItems instead.
    /// False, and nothing is taken, if he can't.
    /// </summary>
    public bool TryPay(Player player, uint itemID, uint amount)
    {
        var isFree = itemID == 0 || amount == 0;
        if (isFree)
            return true;

        var owned = Math.Min(amount, player.Count(itemID));
        var missing = amount - owned;
        if (!TryPayForMissing(player, itemID, missing))
            return false;
        if (owned == 0)
            return true;
        return player.Take(itemID, owned);
    }

    /// <summary>Takes money from the player in place of items that he doesn't have.</summary>
    private bool TryPayForMissing(Player player, uint itemID, uint amount)
    {
        if (amount == 0)
            return true;

        // An item can only be replaced if the table has a price for it in gold, medals and diamonds.
        var price = Hall.Config.m_ItemConvertInfo.m_ConvertMap.GetValueOrDefault(itemID);
        if (price is not { Globel: > 0, Medal: > 0, Currey: > 0 })
            return false;

        return player.TryPay(
            gold: (ulong)price.Globel * amount,
            medals: (ulong)price.Medal * amount,
            diamonds: (ulong)price.Currey * amount
        );
    }
}
