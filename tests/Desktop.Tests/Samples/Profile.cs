/*
 * Draws the profile window, the account windows and the treasure bowls. Arrive prepares the state
 * for them all: it logs a player on, then sends his charm, address, phone and bag. It has to run
 * before a window is created and opened. Two loops make one scene for each page.
 */
using Dorvane.Client.Lobby.Bags;
using Dorvane.Client.Lobby.Profile;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Profile : Sample
{
    /// <summary>
    /// Used both as an item in the bag and as the argument of the bowl window, so that the two
    /// agree.
    /// </summary>
    private const uint Bowl = 1700;

    public Profile()
    {
        Prepare<HallLoginUI_UserInfoWind>(_ => Arrive());
        curPanelType[] pages =
        [
            curPanelType.ChangeHead,
            curPanelType.ModifiedNormal,
            curPanelType.ModifiedPassWord,
            curPanelType.ModifiedBindPhone,
        ];
        // The enum member's name becomes part of the picture's name, for example
        // ProfileChangeHead, so renaming a member renames its picture.
        foreach (var page in pages)
            Scene("Profile" + page, () =>
            {
                Arrive();
                new HallLoginUI_UserInfoWind().Open(page);
            });
        Scene("ProfilePhoneBound", () =>
        {
            Arrive(13_800_138_000);
            new HallLoginUI_UserInfoWind().Open(curPanelType.ModifiedBindPhone);
        });
        // Covers every value of the enum, so a new member gets a scene by itself. Only
        // Phone_Password is drawn with a bound phone; the others get 0.
        foreach (var page in Enum.GetValues<Acoount_MgrUI_Type>())
            Scene("Account" + page, () =>
            {
                Arrive(page == Acoount_MgrUI_Type.Phone_Password ? 13_800_138_000UL : 0);
                new Account_MgrUI().ShowAccount_MgrUI(page);
            });
        Scene("Bowls", () =>
        {
            Arrive();
            new TreasurebowlLogic().ShowTreasurebowl(9, Bowl);
        });
        Scene("BowlsGiven", () =>
        {
            Arrive();
            new TreasurebowReceipt().Show(100_482, 12);
        });
        Scene("BowlsAsked", () =>
        {
            Arrive();
            new TreasurebowlInputWnd().ShowWnd(9, 12, TreasurebowlType.Treasurebowl_Useing);
        });
    }

    /// <summary>
    /// A phone of 0 stands for a player without a bound phone.
    /// </summary>
    private static void Arrive(ulong phone = 0)
    {
        Play();
        PlayerRole.Instance.RoleMe.SetCharmInfo([120, 30, 8, 4, 11, 0, 0, 0]);
        Hear(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity
        {
            UserEntityInfo = new()
            {
                Phone = phone,
                EntityItemUseName = "内莫",
                EntityItemUseAddres = "舟山市普陀区东港街道海莲路 20000 里",
            },
        });
        (uint ID, uint Sum)[] things =
            [(801, 3), (802, 1), (901, 28), (902, 1_250), (905, 7), (1201, 60), (1401, 2), (Bowl, 12)];
        // The begin and end flags together mark the list as complete in one command. ItemOnlyID
        // runs from 2 to 9 and differs for each item.
        Hear(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Array =
            [
                .. things.Select(static (thing, i) => new tagItemInfo
                {
                    ItemOnlyID = (uint)i + 2,
                    ItemID = thing.ID,
                    ItemSum = thing.Sum,
                }),
            ],
        });
    }
}
