/*
 * Carries the real name, phone, e-mail, identity number and postal details of a player. The empty
 * CL_Cmd_LoadUserEntity asks for them, and LC_Cmd_LoadUserEntity answers with the whole
 * tagRoleAddressInfo. An LC change command then brings one new value, which belongs in the
 * matching field of that record. Text widths are the limits in FishDataInfo plus one unit for the
 * closing zero, and must agree between the record and the change commands.
 */
namespace Dorvane.Client.Net.Commands;

// Address and identity of players to whom prizes are sent by post.

public sealed class CL_Cmd_LoadUserEntity : NetCmdBase;

public sealed class tagRoleAddressInfo
{
    [TypeInfo(0, 11), Secret] public string Name = "";
    /// <summary>
    /// Eleven digits need 64 bits: 10,000,000,000, the lowest number that IsCanUsePhone accepts, is
    /// already above the uint limit of 4,294,967,295.
    /// </summary>
    [TypeInfo(1), Secret] public ulong Phone;
    [TypeInfo(2, 65), Secret] public string Email = "";
    /// <summary>
    /// Room for MAX_IDENTITY_LENGTH (18) and the zero; shorter numbers, from 15 units, fit as well.
    /// </summary>
    [TypeInfo(3, 19), Secret] public string IdentityID = "";
    [TypeInfo(4, 11), Secret] public string EntityItemUseName = "";
    [TypeInfo(5), Secret] public ulong EntityItemUsePhone;
    [TypeInfo(6, 129), Secret] public string EntityItemUseAddres = "";
}

public sealed class LC_Cmd_LoadUserEntity : NetCmdBase
{
    [TypeInfo(0)] public tagRoleAddressInfo UserEntityInfo = new();
}

public sealed class LC_Cmd_ChangeRoleName : NetCmdBase
{
    [TypeInfo(0, 11), Secret] public string Name = "";
}

public sealed class LC_Cmd_ChangeRolePhone : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong Phone;
}

public sealed class LC_Cmd_ChangeRoleEmail : NetCmdBase
{
    [TypeInfo(0, 65), Secret] public string Email = "";
}

public sealed class LC_Cmd_ChangeRoleEntityID : NetCmdBase
{
    [TypeInfo(0, 19), Secret] public string IdentityID = "";
}

public sealed class CL_Cmd_ChangeRoleEntityItemUseName : NetCmdBase
{
    [TypeInfo(0, 11), Secret] public string EntityItemUseName = "";
}

public sealed class LC_Cmd_CHangeRoleEntityItemUseName : NetCmdBase
{
    [TypeInfo(0, 11), Secret] public string EntityItemUseName = "";
}

public sealed class CL_Cmd_ChagneRoleEntityItemUsePhone : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong EntityItemUsePhone;
}

public sealed class LC_Cmd_ChangeRoleEntityItemUsePhone : NetCmdBase
{
    [TypeInfo(0), Secret] public ulong EntityItemUsePhone;
}

public sealed class CL_Cmd_ChangeRoleEntityItemUseAddress : NetCmdBase
{
    [TypeInfo(0, 129), Secret] public string EntityItemUseAddress = "";
}

public sealed class LC_Cmd_ChangeRoleEntityItemUseAddress : NetCmdBase
{
    [TypeInfo(0, 129), Secret] public string EntityItemUseAddress = "";
}
