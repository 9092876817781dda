/*
 * Defines the commands of the fish rooms, the upload of profile pictures and some older log-ons.
 * NetCmdJoinRoom asks for a room, and its result gives the room, seat and cannon. Many room
 * commands then name a player by seat alone, so the seat has to be matched to the PlayerBaseInfo
 * that NetCmdPlayerJoin brought, until NetCmdPlayerLeave frees it. A shot is known by its BulletID
 * from NetCmdBullet to NetCmdCatched. Lists of fish, hits and bullets are variable arrays and
 * stand last in their commands.
 */
namespace Dorvane.Client.Net.Commands;

// The fish rooms, the upload of profile pictures, and the log-on of older servers.

public sealed class NetCmdFastLogon : NetCmdBase;

/// <summary>
/// Has the same fields as NetCmdRegisterLogon and NetCmdLogonHall, so only the type of the command
/// tells the three apart.
/// </summary>
public sealed class NetCmdNormalLogon : NetCmdBase
{
    [TypeInfo(0), Secret] public uint CRC1;
    [TypeInfo(1), Secret] public uint CRC2;
    [TypeInfo(2), Secret] public uint CRC3;
    /// <summary>
    /// Holds 15 UTF-16 units and the closing zero.
    /// </summary>
    [TypeInfo(3, 16), Secret] public string UID = "";
}

public sealed class NetCmdRegisterLogon : NetCmdBase
{
    [TypeInfo(0), Secret] public uint CRC1;
    [TypeInfo(1), Secret] public uint CRC2;
    [TypeInfo(2), Secret] public uint CRC3;
    [TypeInfo(3, 16), Secret] public string UID = "";
}

public sealed class NetCmdLogonResult : NetCmdBase
{
    [TypeInfo(0), Secret] public uint CRC1;
    [TypeInfo(1), Secret] public uint CRC2;
    [TypeInfo(2), Secret] public uint CRC3;
    [TypeInfo(3)] public byte Result;
    [TypeInfo(4)] public uint ServerIP;
    [TypeInfo(5)] public ushort ServerPort;
    [TypeInfo(6)] public uint PlayerID;
    [TypeInfo(7, 16), Secret] public string UID = "";
}

/// <summary>
/// A shorter form of NetCmdLogonResult, without the CRC values and the UID. The indexes differ as
/// well: Result is 0 here and 3 there.
/// </summary>
public sealed class NetCmdLogonResultSimple : NetCmdBase
{
    [TypeInfo(0)] public byte Result;
    [TypeInfo(1)] public uint ServerIP;
    [TypeInfo(2)] public ushort ServerPort;
    [TypeInfo(3)] public uint PlayerID;
}

public sealed class NetCmdLogonHall : NetCmdBase
{
    [TypeInfo(0), Secret] public uint CRC1;
    [TypeInfo(1), Secret] public uint CRC2;
    [TypeInfo(2), Secret] public uint CRC3;
    [TypeInfo(3, 16), Secret] public string UID = "";
}

public sealed class NetCmdLogonHallResult : NetCmdBase
{
    [TypeInfo(0)] public byte Result;
    [TypeInfo(1)] public uint PlayerID;
}

public sealed class NetCmdJoinRoom : NetCmdBase
{
    [TypeInfo(0)] public byte RoomType;
}

public sealed class NetCmdJoinRoomResult : NetCmdBase
{
    [TypeInfo(0)] public byte Result;
    [TypeInfo(1)] public byte RoomID;
    [TypeInfo(2)] public byte Seat;
    [TypeInfo(3)] public byte LauncherType;
    [TypeInfo(4)] public byte BackgroundImage;
}

public sealed class NetCmdBullet : NetCmdBase
{
    /// <summary>
    /// Shot 5 from seat 2 has the ID 2 x 256 + 5 = 517; 517 / 256 gives the seat back and 517 % 256
    /// the shot. The number of the shot has only 8 bits, so IDs of a seat repeat after 256 shots.
    /// </summary>
    [TypeInfo(0)]
    public ushort BulletID; // seat x 256 + number of the shot

    /// <summary>
    /// The scale is linear and signed: 45 degrees is about 16384, and a negative value turns to the
    /// other side.
    /// </summary>
    [TypeInfo(1)]
    public short Degree; // 32767 is 90 degrees
    [TypeInfo(2)] public byte LauncherType;
    [TypeInfo(3)] public uint Energy;
    [TypeInfo(4)] public byte ReboundCount;

    /// <summary>
    /// Because 0 means no target, a fish with the ID 0 could not be locked on.
    /// </summary>
    [TypeInfo(5)]
    public ushort LockFishID; // 0 if the cannon has no target
    [TypeInfo(6)] public byte byCrazyMultiple;
}

public sealed class NetCmdFish : NetCmdBase
{
    [TypeInfo(0)] public ushort GroupID;
    [TypeInfo(1)] public ushort PathID;
    [TypeInfo(2)] public ushort StartID;
}

/// <summary>
/// One entry for each fish that a shot touched. An entry doesn't prove a catch, so CatchEvent has
/// to be checked before the fish is removed.
/// </summary>
public sealed class NetFishCatched
{
    [TypeInfo(0)]
    public byte CatchEvent; // FishCatchEventType: 1, 4 and 5 catch the fish, 2 and 3 only hit it
    [TypeInfo(1)] public ushort FishID;

    [TypeInfo(2)]
    public ushort nReward; // ID of the reward that the fish drops, 0 for none

    /// <summary>
    /// Entries can form a chain: if lightning went from fish 5 to fish 7, the entry with FishID 7
    /// has 5 here.
    /// </summary>
    [TypeInfo(3)]
    public ushort LightingFishID; // fish from which lightning jumped to this one, 0 for none
}

public sealed class NetCmdCatched : NetCmdBase
{
    [TypeInfo(0)] public ushort BulletID;
    [TypeInfo(1)] public ushort Combo;
    [TypeInfo(2)] public uint GoldNum;
    [TypeInfo(3)] public uint TotalNum;
    [TypeInfo(4)] public byte byCrazyMultiple;
    /// <summary>
    /// No field of the command counts the hits, so the number of entries is the length of the array
    /// itself.
    /// </summary>
    [TypeInfo(5, bVarType: true)] public NetFishCatched[]? Fishs;
}

public sealed class PlayerBaseInfo
{
    [TypeInfo(0)] public uint ID;
    [TypeInfo(1)] public byte Lvl;
    [TypeInfo(2)] public uint ImgCrc;
    [TypeInfo(3)] public bool Sex;
    /// <summary>
    /// Signed here, while the GoldNum of the catch and skill commands is unsigned; mixing them
    /// needs a conversion.
    /// </summary>
    [TypeInfo(4)] public int GoldNum;
    /// <summary>
    /// MAX_NICKNAME (16) units and the closing zero.
    /// </summary>
    [TypeInfo(5, 17)] public string Name = "";
    [TypeInfo(6)] public byte byVipLevel;
    [TypeInfo(7)] public uint dwCurrencyNum;
}

public sealed class NetCmdPlayerJoin : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte LauncherType;
    [TypeInfo(2)] public byte rateIndex;
    [TypeInfo(3)] public PlayerBaseInfo PlayerInfo = new();
}

public sealed class NetCmdPlayerLeave : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
}

public sealed class NetCmdChangeLauncher : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte LauncherType;
}

/// <summary>
/// Has the same fields as NetCmdChangeLauncher but is a command of its own, so handlers have to go
/// by the type.
/// </summary>
public sealed class NetCmdChangeLauncherType : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte LauncherType;
}

/// <summary>
/// Asks only for a step up or down and names no rate. NetCmdChangeRate carries the resulting
/// RateIndex as an absolute value, so that index counts, not the number of steps asked for.
/// </summary>
public sealed class NetCmdClientChangeRate : NetCmdBase
{
    [TypeInfo(0)]
    public bool UpRoDownRate; // true to raise the rate
}

public sealed class NetCmdChangeRate : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte RateIndex;
    [TypeInfo(2)] public bool IsCanUseRate;
}

public sealed class NetCmdChangeRateType : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte RateIndex;
}

/// <summary>
/// Places one fish that may already be under way. NetCmdFish needs only three IDs to start a group;
/// here the position on the path, a stop and a slow-down have to be given too, or the fish would be
/// drawn in the wrong place.
/// </summary>
public sealed class NetCmdSyncFish : NetCmdBase
{
    [TypeInfo(0)] public ushort FishID;
    [TypeInfo(1)] public ushort GroupID;

    /// <summary>
    /// A fish at 0.25 has covered a quarter of its path. A negative value is valid and must not be
    /// raised to 0, as the fish would then start too early.
    /// </summary>
    [TypeInfo(2)]
    public float FishTime; // path time: 0 is the start of the path, 1 its end; below 0 the fish still waits

    [TypeInfo(3)]
    public ushort PathGroup; // index of the path or, if each fish of the group has its own path, of the path group

    /// <summary>
    /// On a single path, the fish with index 3 in school 1 has 1 x 256 + 3 = 259. The value can be
    /// read only together with PathGroup, which decides between the two meanings.
    /// </summary>
    [TypeInfo(4)]
    public ushort PathIdx; // index of the fish's path in the path group; on a single path, 256 x school + index in the school
    [TypeInfo(5)] public bool IsActiveEvent;

    /// <summary>
    /// Reaches 65,535 ms, so a stop of more than about 65 seconds can't be expressed.
    /// </summary>
    [TypeInfo(6)]
    public ushort ElapsedTime; // ms since the fish stopped on its path to stay or taunt
    [TypeInfo(7)] public byte DelayType;

    /// <summary>
    /// A fraction of 255: 51 slows the fish to 51 / 255, a fifth of its speed.
    /// </summary>
    [TypeInfo(8)]
    public byte DelayScaling; // 255 is full speed

    /// <summary>
    /// 25 stands for 2.5 seconds, and the longest time is 25.5 seconds.
    /// </summary>
    [TypeInfo(9)]
    public byte DelayDuration1; // tenths of a second
    [TypeInfo(10)] public byte DelayDuration2;
    [TypeInfo(11)] public byte DelayDuration3;

    /// <summary>
    /// Counts milliseconds while DelayDuration1 counts tenths of a second: 2.5 seconds is 2500 here
    /// and 25 there, so one has to be scaled by 100 before they are compared.
    /// </summary>
    [TypeInfo(12)]
    public ushort DelayCurrentTime; // ms since the slow-down began
    [TypeInfo(13)] public byte Package;
}

public sealed class NetCmdRoomInfo : NetCmdBase
{
    [TypeInfo(0)] public byte BackgroundImage;
    /// <summary>
    /// Holds nine UTF-16 units and the closing zero.
    /// </summary>
    [TypeInfo(1, 10)] public string RoomName = "";
}

/// <summary>
/// Describes a shot that is already flying. Time and ReboundCount are needed besides the angle,
/// since the angle alone gives only the line on which the shot lies.
/// </summary>
public sealed class SyncBulletData
{
    [TypeInfo(0)] public ushort BulletID;
    [TypeInfo(1)] public short Degree;

    [TypeInfo(2)]
    public ushort Time; // ms in flight
    [TypeInfo(3)] public byte BulletType;
    [TypeInfo(4)] public byte RateIdx;
    [TypeInfo(5)] public byte ReboundCount;
    [TypeInfo(6)] public ushort LockFishID;
}

public sealed class NetCmdSyncBullet : NetCmdBase
{
    [TypeInfo(0, bVarType: true)] public SyncBulletData[]? Bullets;
}

public sealed class NetCmdReduction : NetCmdBase
{
    [TypeInfo(0)] public byte ReductionType;
    [TypeInfo(1)] public byte LaserType;
    [TypeInfo(2, bVarType: true)] public ushort[]? FishID;
}

public sealed class NetCmdUseSkill : NetCmdBase
{
    [TypeInfo(0)] public byte SkillID;
    [TypeInfo(1)] public byte CrazyNum;
}

/// <summary>
/// The entry that the skill commands use in place of NetFishCatched. It has no CatchEvent; DeadTime
/// tells what happens to the fish and when.
/// </summary>
public sealed class NetFishDeadTime
{
    [TypeInfo(0)] public ushort FishID;

    /// <summary>
    /// 128 is about halfway through the effect. The value 0 has two meanings, so the reader must
    /// know which command the entry came in: after a freeze the fish lives on, after another skill
    /// it dies at the very start.
    /// </summary>
    [TypeInfo(1)]
    public byte DeadTime; // when the fish dies during the effect: 0 is earliest, 255 latest; with the freeze skill, 0 if it survives
    [TypeInfo(2)] public ushort nReward;
    [TypeInfo(3)] public ushort LightingFishID;
}

public sealed class NetCmdSkillTornado : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public uint GoldNum;
    [TypeInfo(2)] public uint TotalNum;
    [TypeInfo(3, bVarType: true)] public NetFishDeadTime[]? fishID;
}

/// <summary>
/// The list may include fish that are only frozen; those have DeadTime 0 and must stay in the
/// scene.
/// </summary>
public sealed class NetCmdSkillFreeze : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public uint GoldNum;
    [TypeInfo(2)] public uint TotalNum;
    [TypeInfo(3, bVarType: true)] public NetFishDeadTime[]? FishID;
}

public sealed class NetCmdSkillLighting : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public uint GoldNum;
    [TypeInfo(2)] public uint TotalNum;
    [TypeInfo(3, bVarType: true)] public NetFishDeadTime[]? FishID;
}

/// <summary>
/// Only the angle is sent. The seat, the gold and the fish hit come in NetCmdSkillLaserResponse,
/// which repeats the angle so that the beam can be drawn for that seat.
/// </summary>
public sealed class NetCmdSkillLaser : NetCmdBase
{
    [TypeInfo(0)] public short Degree;
}

public sealed class NetCmdSkillLaserResponse : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte LaserType;
    [TypeInfo(2)] public short Degree;
    [TypeInfo(3)] public uint GoldNum;
    [TypeInfo(4)] public uint TotalNum;
    [TypeInfo(5, bVarType: true)] public NetFishDeadTime[]? FishID;
}

public sealed class NetCmdSkillDisaster : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public uint GoldNum;
    [TypeInfo(2)] public uint TotalNum;
    [TypeInfo(3, bVarType: true)] public NetFishDeadTime[]? FishID;
}

public sealed class NetCmdSkillLock : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
}

/// <summary>
/// Has the fields of NetCmdCatched in the same order and with the same types; only the array has
/// another name.
/// </summary>
public sealed class NetCmdBulletReduction : NetCmdBase
{
    [TypeInfo(0)] public ushort BulletID;
    [TypeInfo(1)] public ushort Combo;
    [TypeInfo(2)] public uint GoldNum;
    [TypeInfo(3)] public uint TotalNum;
    [TypeInfo(4)] public byte byCrazyMultiple;
    [TypeInfo(5, bVarType: true)] public NetFishCatched[]? FishID;
}

/// <summary>
/// First step of an upload. NetCmdUploadImgResponse must allow it before the chunks follow, each
/// NetCmdUploadImgChunk is answered with bits for acceptance and completion, and
/// NetCmdUploadImgComplete ends it with the CRC of the picture. Size has 16 bits, so a picture can
/// have at most 65,535 bytes.
/// </summary>
public sealed class NetCmdUploadImgRequest : NetCmdBase
{
    [TypeInfo(0)] public ushort Size;
}

public sealed class NetCmdUploadImgResponse : NetCmdBase
{
    [TypeInfo(0)]
    public byte AllowUpload; // 0 if the hall refuses the upload
}

public sealed class NetCmdUploadImgChunk : NetCmdBase
{
    /// <summary>
    /// Position of the chunk in the whole picture: with chunks of 1000 bytes, the third one starts
    /// at 2000.
    /// </summary>
    [TypeInfo(0)] public ushort StartIndex;
    [TypeInfo(1)] public ushort Size;
    [TypeInfo(2, bVarType: true)] public byte[]? ImgData;
}

public sealed class NetCmdUploadImgChunkResponse : NetCmdBase
{
    /// <summary>
    /// Test the bits one by one and don't compare the whole byte: an accepted last chunk gives 1 +
    /// 128 = 129, not 1.
    /// </summary>
    [TypeInfo(0)]
    public byte UploadResult; // bit 0: the chunk was accepted; bit 7: the picture is complete
}

public sealed class NetCmdUploadImgComplete : NetCmdBase
{
    [TypeInfo(0)]
    public byte Result; // 1 for success
    [TypeInfo(1)] public uint ImgCrc;
}

/// <summary>
/// Names the player as well as the seat, so the new CRC can be tied to the right person even if the
/// seat has changed hands.
/// </summary>
public sealed class NetCmdImgChange : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public uint PlayerID;
    [TypeInfo(2)] public uint ImgCrcValue;
}

public sealed class NetCmdFishPackage : NetCmdBase
{
    [TypeInfo(0)] public ushort FishID;
    [TypeInfo(1)] public byte PackageType;
}

public sealed class CheckFishPos
{
    [TypeInfo(0)] public ushort FishID;
    [TypeInfo(1)] public float Time;
    [TypeInfo(2)] public float Speed;
    [TypeInfo(3)] public NetCmdVector3 Pos = new();
    [TypeInfo(4)] public NetCmdVector4 Rot = new();
}

/// <summary>
/// The number of fish is there twice, in FishNum and as the length of Fish; a sender has to keep
/// them equal.
/// </summary>
public sealed class NetCmdCheckFishPos : NetCmdBase
{
    [TypeInfo(0)] public ushort FishNum;
    [TypeInfo(1, bVarType: true)] public CheckFishPos[]? Fish;
}

public sealed class CheckBulletPos
{
    [TypeInfo(0)] public ushort ID;
    [TypeInfo(1)] public NetCmdVector3 Pos = new();
}

public sealed class NetCmdCheckBulletPos : NetCmdBase
{
    [TypeInfo(0)] public ushort Count;
    [TypeInfo(1, bVarType: true)] public CheckBulletPos[]? Bullets;
}

public sealed class NetCmdClearScene : NetCmdBase
{
    [TypeInfo(0)]
    public byte ClearType; // 0 and 1: a wave carries the fish away, to the right or left; 2: they vanish at once
}

public sealed class NetCmdLaunchFailed : NetCmdBase
{
    [TypeInfo(0)] public byte FailedType;
    /// <summary>
    /// Signed, while Energy in NetCmdBullet is unsigned: an amount above 2,147,483,647 would turn
    /// negative here.
    /// </summary>
    [TypeInfo(1)] public int Energy;
}

public sealed class NetCmdSkillCreazy : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
    [TypeInfo(1)] public byte byMultiple;
}

public sealed class NetCmdSkillLockUnlock : NetCmdBase
{
    [TypeInfo(0)] public byte Seat;
}

public sealed class NetCmdSkillFailed : NetCmdBase
{
    [TypeInfo(0)] public byte FailedType;
    [TypeInfo(1)] public byte bySkillType;
    [TypeInfo(2)] public ushort uTimes;
}
