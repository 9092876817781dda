using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Changes to a player's account: its name, passwords and phone, and the postal address for prizes.</summary>
internal sealed class AccountCare : Feature
{
    /// <summary>Results of the commands that contain the phone number.</summary>
    private const byte Accepted = 0;
    private const byte WrongCode = 1;
    private const byte HasPhone = 2;

    /// <summary>Results of the command that contains only the code.</summary>
    private const byte PhoneBound = 55;
    private const byte CodeIsWrong = 56;

    public AccountCare(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_ResetPassword>(CMD_CL_ResetPassword, ChangePassword);
        OnPlayer<CL_Cmd_AccountResetAccount>(CMD_CL_AccountResetAccount, Rename);
        OnPlayer<CL_Cmd_ChangeSecondPassword>(CMD_CL_ChangeSecondPassword, ChangeSecondPassword);
        OnPlayer<CL_BindTelphoneRequestCmd>(CL_BindTelphoneRequest, SendPhoneState);
        OnPlayer<CL_Pkt_BindTelphone>(CL_Cmd_BindTelphone, BindPhone);
        OnPlayer<CL_Cmd_BindPhone>(CMD_CL_BindPhone, BindPhoneByCode);
        HandleAddresses();
    }

    private static bool IsPassword(Player player, params uint[] password) =>
        player.Account.Password.AsSpan().SequenceEqual(password);

    private void ChangePassword(Player player, CL_Cmd_ResetPassword cmd)
    {
        var isKnown = IsPassword(player, cmd.OldPasswordCrc1, cmd.OldPasswordCrc2, cmd.OldPasswordCrc3);
        if (isKnown)
            Hall.Accounts.ChangePassword(player, cmd.NewPasswordCrc1, cmd.NewPasswordCrc2, cmd.NewPasswordCrc3);
        player.Send(CMD_LC_ResetPassword, new LC_Cmd_ResetPassword
        {
            Result = isKnown,
            NewPasswordCrc1 = cmd.NewPasswordCrc1,
            NewPasswordCrc2 = cmd.NewPasswordCrc2,
            NewPasswordCrc3 = cmd.NewPasswordCrc3,
        });
    }

    private void Rename(Player player, CL_Cmd_AccountResetAccount cmd)
    {
        uint[] password = [cmd.PasswordCrc1, cmd.PasswordCrc2, cmd.PasswordCrc3];
        var isRenamed = Hall.Accounts.TryRename(player, cmd.NewAccountName, password);
        player.Send(CMD_LC_AccountResetAccount, new LC_Cmd_AccountResetAccount { Result = isRenamed });
    }

    /// <summary>
    /// Changes the account's password. The second password was meant for phone log-ons, but those need a code instead.
    /// </summary>
    private void ChangeSecondPassword(Player player, CL_Cmd_ChangeSecondPassword cmd)
    {
        var isKnown = IsPassword(player, cmd.dwOldCrc1, cmd.dwOldCrc2, cmd.dwOldCrc3);
        player.Send(CMD_LC_ChangeSecondPassword, new LC_Cmd_ChangeSecondPassword { Result = isKnown });
        if (!isKnown)
            return;
        Hall.Accounts.ChangePassword(player, cmd.dwNewCrc1, cmd.dwNewCrc2, cmd.dwNewCrc3);
        // Makes the client store the new password for the account, too: it would keep it for the phone only, and still
        // log on with the old one.
        player.Send(CMD_LC_SaveAccountInfo, new LC_Cmd_SaveAccountInfo
        {
            AccountName = player.Account.Name,
            PasswordCrc1 = cmd.dwNewCrc1,
            PasswordCrc2 = cmd.dwNewCrc2,
            PasswordCrc3 = cmd.dwNewCrc3,
        });
    }

    /// <summary>Tells the player whether he can still bind a phone: each account has one at most.</summary>
    private static void SendPhoneState(Player player, CL_BindTelphoneRequestCmd cmd) =>
        player.Send(LC_BindTelphoneRequest, new LC_BindTelphoneRequestCmd
        {
            USERID = player.ID,
            ITELPHONE = cmd.ITELPHONE,
            BRESULT = player.Account.Phone == 0 ? Accepted : HasPhone,
        });

    private void BindPhone(Player player, CL_Pkt_BindTelphone cmd)
    {
        var result = TryBindPhone(player, (ulong)cmd.ITELPHONE, cmd.ICHECKCODE);
        player.Send(LC_Cmd_BindTelphone, new LC_Pkt_BindTelphone
        {
            USERID = player.ID,
            ITELPHONE = cmd.ITELPHONE,
            BRESULT = result,
        });
    }

    /// <summary>Binds the phone to which the code was sent: this command doesn't contain its number.</summary>
    private void BindPhoneByCode(Player player, CL_Cmd_BindPhone cmd)
    {
        // 0 if the code isn't accepted, or if the player has a phone already.
        var phone = 0ul;
        if (player.Account.Phone == 0)
            phone = Hall.Get<PhoneCodes>().TakeCode(player, cmd.BindNumber);
        var isBound = phone != 0;
        if (isBound)
            SetPhone(player, phone);
        player.Send(CMD_LC_BindPhone, new LC_Cmd_BindPhone
        {
            ErrorID = isBound ? PhoneBound : CodeIsWrong,
            IsFirstBind = isBound,
            PhoneNumber = phone,
        });
    }

    /// <returns>The result as the client knows it, such as <see cref="Accepted"/>.</returns>
    private byte TryBindPhone(Player player, ulong phone, uint code)
    {
        if (player.Account.Phone != 0)
            return HasPhone;
        if (!Hall.Get<PhoneCodes>().Proves(player, phone, code))
            return WrongCode;
        SetPhone(player, phone);
        return Accepted;
    }

    /// <summary>Stores the player's phone, and gives him the reward for it.</summary>
    private void SetPhone(Player player, ulong phone)
    {
        player.Account.Phone = phone;
        player.GiveReward(Hall.Config.m_SystemConfig.FirstBindPhoneRewardID);
    }

    private void HandleAddresses()
    {
        OnPlayer<CL_Cmd_ChangeRoleEntityItemUseName>(CMD_CL_ChangeRoleEntityItemUseName, static (player, cmd) =>
        {
            player.State<PostAddress>().Name = cmd.EntityItemUseName;
            player.Send(
                CMD_LC_ChangeRoleEntityItemUseName,
                new LC_Cmd_CHangeRoleEntityItemUseName { EntityItemUseName = cmd.EntityItemUseName }
            );
        });
        OnPlayer<CL_Cmd_ChagneRoleEntityItemUsePhone>(CMD_CL_ChagneRoleEntityItemUsePhone, static (player, cmd) =>
        {
            player.State<PostAddress>().Phone = cmd.EntityItemUsePhone;
            player.Send(
                CMD_LC_ChangeRoleEntityItemUsePhone,
                new LC_Cmd_ChangeRoleEntityItemUsePhone { EntityItemUsePhone = cmd.EntityItemUsePhone }
            );
        });
        OnPlayer<CL_Cmd_ChangeRoleEntityItemUseAddress>(CMD_CL_ChangeRoleEntityItemUseAddress, static (player, cmd) =>
        {
            player.State<PostAddress>().Address = cmd.EntityItemUseAddress;
            player.Send(
                CMD_LC_ChangeRoleEntityItemUseAddress,
                new LC_Cmd_ChangeRoleEntityItemUseAddress { EntityItemUseAddress = cmd.EntityItemUseAddress }
            );
        });
    }
}
