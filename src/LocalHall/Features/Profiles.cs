using System.Globalization;
using System.Text;
using Dorvane.Client.Config;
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
        OnPlayer<CL_Cmd_ChangeRoleNickName>(CMD_CL_ChangeRoleNickName, (player, cmd) =>
        {
            var isTaken = TryRename(player, cmd.NickName);
            player.Send(
                CMD_LC_ChangeRoleNickName,
                new LC_Cmd_ChangeRoleNickName { Result = isTaken, NickName = cmd.NickName }
            );
            if (isTaken)
                hall.Get<Neighbours>()
                    .Tell(
                        player,
                        CMD_LC_TableChangeRoleNickName,
                        new LC_Cmd_TableChangeRoleNickName { NickName = cmd.NickName }
                    );
        });
        // In this hall a player's game ID is the same as his user ID.
        OnPlayer<CL_Cmd_QueryUserByUserID>(CMD_CL_QueryUserByUserID, (player, cmd) =>
            Describe(player, cmd.dwDestUserID)
        );
        OnPlayer<CL_Cmd_QueryUserByGameID>(CMD_CL_QueryUserByGameID, (player, cmd) => Describe(player, cmd.GameID));
    }

    /// <summary>Changes the player's nickname. The first one that he chooses himself is free.</summary>
    private bool TryRename(Player player, string name)
    {
        var role = player.Role;
        var prices = Hall.Config.m_SystemConfig;
        // The client may have repeated the request before the reply arrived.
        if (role.NickName == name)
            return true;
        var visible = Visible(name);
        var isNameless = role.NickName.StartsWith(NewPlayers.Nameless, StringComparison.Ordinal);
        if (
            !IsName(name)
            || Hall.Accounts.All.Any(other => other != player && Visible(other.SeenRole.NickName) == visible)
            || !isNameless
                && !Hall.Get<Looks>().Pay(player, prices.ChangeNickNameNeedItemID, prices.ChangeNickNameNeedItemSum)
        )
            return false;
        role.NickName = name;
        return true;
    }

    /// <summary>
    /// Returns what can be seen of a name, to find names that look alike. It leaves out joiners, spaces of all kinds
    /// (some count as letters), and combining marks, since a mark that no font has isn't drawn.
    /// </summary>
    private static string Visible(string name) =>
        string.Concat(
            name.EnumerateRunes()
                .Where(static letter =>
                    !Rune.IsWhiteSpace(letter)
                    && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.Format)
                    && letter.Value is not (0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0)
                )
        );

    /// <summary>
    /// Whether a player may choose this name. Control characters and unpaired surrogates are forbidden because the
    /// files with ranks and results can't hold them; invisible characters and colour codes, because a player could use
    /// them to look like somebody else. Joiners are allowed, since some scripts need them. The name mustn't begin like
    /// that of a guest, since guests are asked for a name at each log-on.
    /// </summary>
    private bool IsName(string text) =>
        Hall.Config.m_ErrorString.CheckStringIsError(
            FishDataInfo.NickNameMinLength,
            FishDataInfo.MAX_NICKNAME,
            text,
            StringCheckType.SCT_Normal
        )
        && !text.StartsWith(NewPlayers.Nameless, StringComparison.Ordinal)
        && ListFile.Clean(text) == text
        && ColourMarks.Strip(text) == text
        && Visible(text).Length > 0
        && text.EnumerateRunes()
            .All(static letter =>
                letter.Value is 0x200C or 0x200D
                || Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format)
            );

    private void Describe(Player to, uint userID) =>
        to.Send(CMD_LC_QueryUserOnce, new LC_Cmd_QueryUserOnce { RoleInfo = Hall.Get<People>().CardOf(userID) });
}
