using Dorvane.Client.App;
using Dorvane.Client.Core;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Who players really are: proved once, by a phone and an identity number.</summary>
internal sealed class RealNames : Feature
{
    private const int LongestName = 16, ShownDigits = 4;

    public RealNames(Hall hall) : base(hall)
    {
        OnPlayer<CL_Cmd_LoadUserEntity>(CMD_CL_LoadUserEntity, static (player, _) =>
        {
            var known = player.State<Proof>();
            player.Send(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity
            {
                UserEntityInfo = new() { Phone = player.Account.Phone, Name = known.Name, IdentityID = known.Identity },
            });
        });
        OnPlayer<CL_Pkt_RealnameAuth>(CL_Cmd_RealnameAuth, (player, cmd) =>
        {
            var isProved = Prove(player, cmd);
            player.Send(LC_Cmd_RealnameAuth, new LC_Pkt_RealnameAuth
            {
                dwUserID = player.ID,
                byResult = isProved ? (byte)0 : (byte)1,
                iTelphone = cmd.iTelphone,
                szRealname = cmd.szRealname,
                szIdentity = cmd.szIdentity,
            });
            if (isProved)
                player.GiveReward(Hall.Config.m_SystemConfig.FirstBindPhoneRewardID);
        });
    }

    private bool Prove(Player player, CL_Pkt_RealnameAuth cmd)
    {
        var known = player.State<Proof>();
        if (known.Name.Length > 0 || cmd.szRealname.Length is 0 or > LongestName || !IdentityNumber.CheckIDCard(cmd.szIdentity)
            || !Hall.Get<PhoneCodes>().Proves((ulong)cmd.iTelphone, cmd.iCheckCode))
            return false;
        // Nobody needs the whole number again, so nobody can find it here.
        (known.Name, known.Identity) = (cmd.szRealname, cmd.szIdentity[^ShownDigits..].PadLeft(cmd.szIdentity.Length, '*'));
        player.Account.Phone = (ulong)cmd.iTelphone;
        return true;
    }

    private sealed class Proof
    {
        public string Name { get; set; } = "";

        public string Identity { get; set; } = "";
    }
}
