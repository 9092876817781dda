/*
 * Answers three client commands: one reads a player's stored name, phone and postal details, and
 * two try to prove his name. Both proofs apply the same check to name and number and share one
 * Proof per player, so once either succeeds, neither can succeed again. Only the way with the
 * phone code binds a phone to the account, and it can bring a reward.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Players' real names, which they prove once with an identity number. One of the two commands for it also needs a code
/// sent to the phone.
/// </summary>
internal sealed class RealNames : Feature
{
    private const int LongestName = 16;
    private const int ShownDigits = 4;
    private const byte Proved = 1;
    private const byte AlreadyProved = 2;
    private const byte Mismatch = 3;

    public RealNames(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Cmd_LoadUserEntity>(CMD_CL_LoadUserEntity, SendKnown);
        OnPlayer<CL_Cmd_RealNameVerification>(CMD_CL_RealNameVerification, ProveByNumber);
        OnPlayer<CL_Pkt_RealnameAuth>(CL_Cmd_RealnameAuth, ProveByNumberAndPhone);
    }

    private static void SendKnown(Player player, CL_Cmd_LoadUserEntity _)
    {
        var proof = player.State<Proof>();
        var post = player.State<PostAddress>();
        player.Send(CMD_LC_LoadUserEntity, new LC_Cmd_LoadUserEntity
        {
            UserEntityInfo = new()
            {
                Phone = player.Account.Phone,
                Name = proof.Name,
                IdentityID = proof.Identity,
                EntityItemUseName = post.Name,
                EntityItemUsePhone = post.Phone,
                EntityItemUseAddres = post.Address,
            },
        });
    }

    /// <summary>
    /// Needs no phone, and leaves the account's phone as it is. A stored name is tested first, so a
    /// second attempt can't overwrite it.
    /// </summary>
    private static void ProveByNumber(Player player, CL_Cmd_RealNameVerification cmd)
    {
        var proof = player.State<Proof>();
        var result = Mismatch;
        if (proof.Name.Length > 0)
        {
            result = AlreadyProved;
        }
        else if (IsSound(cmd.Name, cmd.IDCard))
        {
            result = Proved;
            proof.Keep(cmd.Name, cmd.IDCard);
        }
        player.Send(CMD_LC_RealNameVerification, new LC_Cmd_RealNameVerification
        {
            ErrorID = result,
            Name = cmd.Name,
            IDCard = cmd.IDCard,
        });
        // Sent after failures too: they carry what is stored, not what was typed, so the name is
        // empty if nothing was ever proved.
        player.Send(CMD_LC_ChangeRoleName, new LC_Cmd_ChangeRoleName { Name = proof.Name });
        player.Send(CMD_LC_ChangeRoleEntityID, new LC_Cmd_ChangeRoleEntityID { IdentityID = proof.Identity });
    }

    private void ProveByNumberAndPhone(Player player, CL_Pkt_RealnameAuth cmd)
    {
        // Must be read before TryProve, which sets the phone. A player who proves his name with
        // the phone he had already bound gets no reward.
        var isFirstPhone = player.Account.Phone == 0;
        var isProved = TryProve(player, cmd);
        player.Send(LC_Cmd_RealnameAuth, new LC_Pkt_RealnameAuth
        {
            dwUserID = player.ID,
            byResult = isProved ? (byte)0 : (byte)1,
            iTelphone = cmd.iTelphone,
            szRealname = cmd.szRealname,
            szIdentity = cmd.szIdentity,
        });
        if (isProved && isFirstPhone)
            player.GiveReward(Hall.Config.m_SystemConfig.FirstBindPhoneRewardID);
    }

    /// <summary>
    /// Stores nothing until all checks have passed, so a failed attempt leaves both the proof and
    /// the phone unchanged.
    /// </summary>
    private bool TryProve(Player player, CL_Pkt_RealnameAuth cmd)
    {
        var proof = player.State<Proof>();
        if (proof.Name.Length > 0)
            return false;

        // A phone that is already bound can't be replaced: otherwise the new phone's owner could log on to the account,
        // and the old one's couldn't any more.
        var phone = (ulong)cmd.iTelphone;
        var boundPhone = player.Account.Phone;
        if (boundPhone != 0 && boundPhone != phone)
            return false;

        if (!IsSound(cmd.szRealname, cmd.szIdentity))
            return false;
        if (!Hall.Get<PhoneCodes>().Proves(player, phone, cmd.iCheckCode))
            return false;

        proof.Keep(cmd.szRealname, cmd.szIdentity);
        player.Account.Phone = phone;
        return true;
    }

    /// <summary>
    /// Names of 1 to 16 UTF-16 units pass. An empty one must fail, since an empty stored name means
    /// that nothing is proved yet.
    /// </summary>
    private static bool IsSound(string name, string identity) =>
        name.Length is > 0 and <= LongestName && IdentityNumber.CheckIDCard(identity);

    private sealed class Proof
    {
        public string Name { get; set; } = "";

        public string Identity { get; set; } = "";

        /// <summary>
        /// Stores the name, and only the last digits of the identity number: the whole number isn't needed again.
        /// </summary>
        public void Keep(string name, string identity)
        {
            Name = name;
            // Padding to the old length keeps the number's length visible: 18 characters become 14
            // asterisks and the last 4. Fewer than 4 characters would make the range throw.
            Identity = identity[^ShownDigits..].PadLeft(identity.Length, '*');
        }
    }
}
