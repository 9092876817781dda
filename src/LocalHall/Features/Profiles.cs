using System.Globalization;
using System.Text;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Text;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Players' nicknames, and the profiles that players can look up.</summary>
internal sealed class Profiles : Feature
{
    public Profiles(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_ChangeRoleNickName>(CMD_CL_ChangeRoleNickName, Rename);
        // In this hall a player's game ID is the same as his user ID.
        OnPlayer<CL_Cmd_QueryUserByUserID>(CMD_CL_QueryUserByUserID, (player, cmd) =>
            SendProfile(player, cmd.dwDestUserID)
        );
        OnPlayer<CL_Cmd_QueryUserByGameID>(CMD_CL_QueryUserByGameID, (player, cmd) =>
            SendProfile(player, cmd.GameID)
        );
    }

    private void Rename(Player player, CL_Cmd_ChangeRoleNickName cmd)
    {
        var isRenamed = TryRename(player, cmd.NickName);
        player.Send(
            CMD_LC_ChangeRoleNickName,
            new LC_Cmd_ChangeRoleNickName { Result = isRenamed, NickName = cmd.NickName }
        );
        if (isRenamed)
            Hall.Get<Neighbours>().Tell(
                player,
                CMD_LC_TableChangeRoleNickName,
                new LC_Cmd_TableChangeRoleNickName { NickName = cmd.NickName }
            );
    }

    /// <summary>Changes the player's nickname. The first one that he chooses himself is free.</summary>
    private bool TryRename(Player player, string name)
    {
        var role = player.Role;
        // The client may have repeated the request before the reply arrived.
        if (role.NickName == name)
            return true;
        if (!IsAllowedName(name))
            return false;

        // A name that only looks like another player's is taken, too.
        var appearance = VisiblePartOf(name);
        var isTaken = Hall.Accounts.All.Any(other =>
            other != player && VisiblePartOf(other.SeenRole.NickName) == appearance
        );
        if (isTaken)
            return false;

        if (!TryPayForName(player))
            return false;

        role.NickName = name;
        return true;
    }

    /// <summary>Takes the price of a new nickname, unless it is the first one that the player chooses himself.</summary>
    private bool TryPayForName(Player player)
    {
        var isFirstOwnName = player.Role.NickName.StartsWith(NewPlayers.Nameless, StringComparison.Ordinal);
        if (isFirstOwnName)
            return true;
        var config = Hall.Config.m_SystemConfig;
        return Hall.Get<Looks>().TryPay(player, config.ChangeNickNameNeedItemID, config.ChangeNickNameNeedItemSum);
    }

    /// <summary>
    /// Returns what can be seen of a name, to find names that look alike. It leaves out joiners, spaces of all kinds
    /// (some count as letters), and combining marks, since a mark that no font has isn't drawn.
    /// </summary>
    private static string VisiblePartOf(string name)
    {
        return string.Concat(name.EnumerateRunes().Where(IsVisible));

        static bool IsVisible(Rune letter)
        {
            var category = Rune.GetUnicodeCategory(letter);
            var isMarkOrJoiner = category is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;
            var isDrawnAsSpace = letter.Value is 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0;
            return !isMarkOrJoiner && !isDrawnAsSpace && !Rune.IsWhiteSpace(letter);
        }
    }

    /// <summary>
    /// Whether a player may choose this name. Control characters and unpaired surrogates are forbidden because the
    /// files with ranks and results can't hold them; invisible characters and colour codes, because a player could use
    /// them to look like somebody else. Joiners are allowed, since some scripts need them. The name mustn't begin like
    /// that of a guest, since guests are asked for a name at each log-on.
    /// </summary>
    private bool IsAllowedName(string text)
    {
        if (!IsAllowedText(text, FishDataInfo.NickNameMinLength, FishDataInfo.MAX_NICKNAME))
            return false;
        var isLikeGuest = text.StartsWith(NewPlayers.Nameless, StringComparison.Ordinal);
        if (isLikeGuest)
            return false;
        var fitsIntoFiles = ListFile.Clean(text) == text;
        var hasColourCodes = ColourMarks.Strip(text) != text;
        if (!fitsIntoFiles || hasColourCodes)
            return false;
        var isVisible = VisiblePartOf(text).Length > 0;
        return isVisible && text.EnumerateRunes().All(IsJoinerOrPrinted);

        static bool IsJoinerOrPrinted(Rune letter) =>
            letter.Value is 0x200C or 0x200D
            || Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format);
    }

    /// <summary>Sends the player what others may know of a user.</summary>
    private void SendProfile(Player player, uint userID)
    {
        var card = Hall.Get<People>().CardOf(userID);
        player.Send(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce { RoleInfo = card });
    }
}
