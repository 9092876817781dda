/*
 * Takes a friend request from sending to its answer or removal. One record, tagRelationRequest,
 * serves the loaded list, the sending, the notice of a new request and the result of handling it.
 * Answers and deletions name the request by its ID alone, so a client has to keep the records it
 * received to know whom they concern.
 */
namespace Dorvane.Client.Net.Commands;

// Friend requests.

public sealed class CL_Cmd_LoadRelationRequest : NetCmdBase;

/// <summary>
/// Describes the sender in full, so that a request can be shown without another query, but the
/// receiver just by DestUserID.
/// </summary>
public sealed class tagRelationRequest
{
    [TypeInfo(0)] public uint ID;
    [TypeInfo(1)] public uint SrcUserID;
    [TypeInfo(2)] public uint SrcFaceID;
    [TypeInfo(3, 17)] public string SrcNickName = "";
    [TypeInfo(4)] public ushort SrcLevel;
    [TypeInfo(5)] public byte SrcVipLevel;
    [TypeInfo(6)] public bool SrcGender;
    [TypeInfo(7, 17)] public string SrcIPAddress = "";
    [TypeInfo(8)] public uint DestUserID;
    [TypeInfo(9, 33)] public string MessageInfo = "";
    [TypeInfo(10)] public byte RelationType;
    [TypeInfo(11)] public long SendTime;
}

public sealed class LC_Cmd_LoadRelationRequest : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagRelationRequest[]? Array;
}

public sealed class CL_Cmd_SendRelationRequest : NetCmdBase
{
    [TypeInfo(0)] public tagRelationRequest Info = new();
}

public sealed class LC_Cmd_SendRelationRequest : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte ErrorID;
    [TypeInfo(2)] public tagRelationRequest Info = new();
}

public sealed class LC_Cmd_BeAddRelationRequest : NetCmdBase
{
    [TypeInfo(0)] public tagRelationRequest Info = new();
}

/// <summary>
/// Result is the player's answer here, not the outcome of an operation as in
/// LC_Cmd_SendRelationRequest.
/// </summary>
public sealed class CL_Cmd_HandleRelationRequest : NetCmdBase
{
    [TypeInfo(0)] public uint ID;
    [TypeInfo(1)] public bool Result;
}

/// <summary>
/// Returns the whole record along with the answer, so the receiver need not look the request up by
/// ID.
/// </summary>
public sealed class LC_Cmd_HandleRelationRequest : NetCmdBase
{
    [TypeInfo(0)] public tagRelationRequest Info = new();
    [TypeInfo(1)] public bool Result;
}

public sealed class LC_Cmd_DelRelationRequest : NetCmdBase
{
    [TypeInfo(0)] public uint ID;
}
