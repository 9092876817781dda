using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>Which cannons the player owns.</summary>
public sealed class RoleLauncher : RoleManager
{
    private const byte Kinds = 5;

    private uint m_LauncherData;

    public RoleLauncher() => On<LC_Cmd_LauncherData>(NetCmdType.CMD_LC_LauncherData, OnData);

    /// <summary>Whether the player owns a cannon. Cannons have one bit each; the lowest bit isn't used.</summary>
    public bool IsCanUseLauncher(byte launcherType) =>
        launcherType < Kinds && ((m_LauncherData >> (launcherType + 1)) & 1) != 0;

    public List<byte> GetCanUseLauncher()
    {
        var usable = new List<byte>();
        for (byte kind = 0; kind < Kinds; kind++)
            if (IsCanUseLauncher(kind))
                usable.Add(kind);
        return usable;
    }

    /// <summary>The VIP level that unlocks the cannon; 0 if none does.</summary>
    public byte LauncherIsVipUse(byte launcherType) =>
        FishConfig.Instance.m_VipConfig.GetVipLevelBuLauncherType(launcherType);

    /// <summary>
    /// Finds out for how many seconds the player will still have a cannon; 0 if it never expires. Returns false if he
    /// doesn't own it, or if the bag doesn't contain its item: a VIP level unlocks cannons without one.
    /// </summary>
    public bool GetLauncherEndTime(byte launcherType, out uint endTime)
    {
        endTime = 0;
        if (!IsCanUseLauncher(launcherType))
            return false;

        var cannons = LauncherSetting.Instance.LauncherDataList;
        if (launcherType >= cannons.Length)
            return true;
        var cannon = cannons[launcherType];
        // A cannon that needs no item never expires.
        if (cannon.nItemid == 0 || cannon.nItemcount == 0)
            return true;
        return Player.ItemManager.GetItemEndTime(cannon.nItemid, cannon.nItemcount, out endTime);
    }

    public bool IsCanUseLauncherByAllTime(byte launcher) =>
        GetLauncherEndTime(launcher, out var endTime) && endTime == 0;

    public override void OnClear() => m_LauncherData = 0;

    private void OnData(LC_Cmd_LauncherData cmd)
    {
        m_LauncherData = cmd.LauncherData;
        Raise(new tagLauncherDataChangeEvent(m_LauncherData));
    }
}
