/*
 * Holds a local copy of the player's record and keeps it in step with the server. The constructor
 * registers handlers for the server's replies, which write the received values into the copy and
 * then raise one shared change event. The public change methods only check their input and send a
 * request, so a new value appears in the copy when the reply arrives, not when the player enters
 * it.
 */
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>The player's identity, and the address that his prizes are sent to.</summary>
public sealed class RoleEntity : RoleManager
{
    private readonly ServerData m_Record = new(static () => Send(CMD_CL_LoadUserEntity, new CL_Cmd_LoadUserEntity()));
    /// <summary>
    /// Starts blank rather than null, so that the checks and the single-field replies can use it
    /// before the record has loaded.
    /// </summary>
    private tagRoleAddressInfo m_RoleEntityInfo = new();

    public RoleEntity()
    {
        Change<LC_Cmd_LoadUserEntity>(CMD_LC_LoadUserEntity, cmd =>
        {
            // The whole record is replaced before the request is marked complete, and the event
            // follows both, so a listener that calls GetRoleEntityInfo gets the new data.
            m_RoleEntityInfo = cmd.UserEntityInfo;
            m_Record.Complete();
        });
        Change<LC_Cmd_ChangeRoleName>(CMD_LC_ChangeRoleName, cmd => m_RoleEntityInfo.Name = cmd.Name);
        Change<LC_Cmd_ChangeRolePhone>(CMD_LC_ChangeRolePhone, cmd => m_RoleEntityInfo.Phone = cmd.Phone);
        Change<LC_Cmd_ChangeRoleEmail>(CMD_LC_ChangeRoleEmail, cmd => m_RoleEntityInfo.Email = cmd.Email);
        Change<LC_Cmd_ChangeRoleEntityID>(CMD_LC_ChangeRoleEntityID, cmd =>
            m_RoleEntityInfo.IdentityID = cmd.IdentityID
        );
        Change<LC_Cmd_CHangeRoleEntityItemUseName>(
            CMD_LC_ChangeRoleEntityItemUseName,
            cmd => m_RoleEntityInfo.EntityItemUseName = cmd.EntityItemUseName,
            UOM_Entity_EntityItemUseName_Sucess
        );
        Change<LC_Cmd_ChangeRoleEntityItemUsePhone>(
            CMD_LC_ChangeRoleEntityItemUsePhone,
            cmd => m_RoleEntityInfo.EntityItemUsePhone = cmd.EntityItemUsePhone,
            UOM_Entity_EntityItemUsePhone_Sucess
        );
        Change<LC_Cmd_ChangeRoleEntityItemUseAddress>(
            CMD_LC_ChangeRoleEntityItemUseAddress,
            cmd => m_RoleEntityInfo.EntityItemUseAddres = cmd.EntityItemUseAddress,
            UOM_Entity_EntityItemUseAddress_Sucess
        );
    }

    /// <summary>
    /// The player's data; null until the server has sent it. Requests it if necessary, so windows call this each time
    /// they open or refresh.
    /// </summary>
    public tagRoleAddressInfo? GetRoleEntityInfo() => m_Record.Get() ? m_RoleEntityInfo : null;

    /// <summary>
    /// The result covers only the length check and the sending; the server's decision comes later
    /// as a message.
    /// </summary>
    public bool ChangeRoleEntityEntityItemUseName(string name)
    {
        if (!AccountRules.IsText(FishDataInfo.MIN_NAME_LENTH, FishDataInfo.MAX_NAME_LENTH, name))
            return Fail(UOM_Entity_EntityItemUseName_Failed_1);
        var request = new CL_Cmd_ChangeRoleEntityItemUseName { EntityItemUseName = name };
        return Send(CMD_CL_ChangeRoleEntityItemUseName, request);
    }

    public bool ChangeRoleEntityEntityItemUsePhone(ulong phone)
    {
        if (!FishDataInfo.IsCanUsePhone(phone))
            return Fail(UOM_Entity_EntityItemUsePhone_Failed_1);
        var request = new CL_Cmd_ChagneRoleEntityItemUsePhone { EntityItemUsePhone = phone };
        return Send(CMD_CL_ChagneRoleEntityItemUsePhone, request);
    }

    public bool ChangeRoleEntityEntityItemUseAddress(string address)
    {
        if (!AccountRules.IsText(FishDataInfo.MIN_ADDRESS_LENGTH, FishDataInfo.MAX_ADDRESS_LENGTH, address))
            return Fail(UOM_Entity_EntityItemUseAddress_Failed_1);
        var request = new CL_Cmd_ChangeRoleEntityItemUseAddress { EntityItemUseAddress = address };
        return Send(CMD_CL_ChangeRoleEntityItemUseAddress, request);
    }

    /// <summary>Whether the name, phone and address for sending a prize are all known.</summary>
    public bool CheckEntityInfoIsCanUser() =>
        CheckIsCanPhonePay() && m_RoleEntityInfo is { EntityItemUseName: not "", EntityItemUseAddres: not "" };

    /// <summary>
    /// Reads the copy without requesting it, so until the record has loaded, the answer is that for
    /// a blank one.
    /// </summary>
    public bool CheckIsCanPhonePay() => FishDataInfo.IsCanUsePhone(m_RoleEntityInfo.EntityItemUsePhone);

    public override void OnClear()
    {
        // Both are reset together: if only the data were replaced, GetRoleEntityInfo would hand
        // out the blank record as if it had been loaded.
        m_Record.Clear();
        m_RoleEntityInfo = new();
    }

    public override void ResetInfo()
    {
        // Clears before raising the event, so that listeners don't read the old data again.
        OnClear();
        Raise(new tagEntityChangeEvent());
    }

    /// <summary>
    /// Registers a handler that stores the reply first and only then notifies, so that listeners
    /// see the new value. Without a success message, the event is raised silently.
    /// </summary>
    private void Change<T>(NetCmdType id, Action<T> store, UserOperateMessage? successMessage = null)
        where T : NetCmdBase
    {
        On<T>(id, cmd =>
        {
            store(cmd);
            if (successMessage is { } code)
                Tell(code);
            Raise(new tagEntityChangeEvent());
        });
    }
}
