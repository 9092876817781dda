using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>The skill buttons at the fish table. Each request costs the player a card or diamonds.</summary>
public sealed class SkillBarTests : IDisposable
{
    private const string Skill = "Skills/0";
    private const string Lock = "Skills/1";
    private const string Auto = "Skills/2";

    private readonly SeatedPlayer m_Guest = new();

    public SkillBarTests()
    {
        // Gives the player these cannons. Otherwise his client would request the basic cannon with the first shot.
        m_Guest.Receive(CMD_LC_LauncherData, new LC_Cmd_LauncherData { LauncherData = 0b110 });
        foreach (var skill in SkillSetting.Instance.SkillDataList)
            skill.CDTime = 2;
        m_Guest.Receive(CMD_LC_ChangeRoleVipLevel, new LC_Cmd_ChangeRoleVipLevel { VipLevel = 4 });
        m_Guest.Receive(CMD_LC_GetUserItem, new LC_Cmd_GetUserItem
        {
            States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd,
            Sum = 1,
            Array = [new() { ItemOnlyID = 1, ItemID = 901, ItemSum = 9 }],
        });
        Take(cannon: 1);
    }

    public void Dispose() => m_Guest.Dispose();

    [Fact]
    public void A_skill_is_asked_for_once_until_it_is_answered()
    {
        Tap(Skill);
        Tap(Skill);
        // A single frame of two seconds: the button stays disabled, since the reply may not be handled before the next
        // frame.
        m_Guest.Client.Step(seconds: 2);
        Tap(Skill);
        AssertSent(SkillType.SKILL_LIGHTING);
        AssertNothingSent();

        // A request or its reply may get lost, so the button is enabled again after a while.
        m_Guest.Step(2);
        Tap(Skill);
        AssertSent(SkillType.SKILL_LIGHTING);
    }

    [Fact]
    public void Another_cannon_does_not_shorten_the_wait()
    {
        m_Guest.Receive(CMD_SKILL_LIGHTING_RESPONSE, new NetCmdSkillLighting { Seat = 0 });
        Take(cannon: 0);
        Take(cannon: 1);
        Tap(Skill);
        AssertNothingSent();

        m_Guest.Step(2);
        Tap(Skill);
        AssertSent(SkillType.SKILL_LIGHTING);
    }

    [Fact]
    public void Under_the_plain_cannon_the_locked_skill_says_how_to_get_one()
    {
        Take(cannon: 0);
        Tap(Skill);
        Assert.Equal(StringTable.Instance.GetString("Skill_PlainCannon"), m_Guest.Client.Tip);
    }

    [Fact]
    public void Diamonds_for_auto_fire_are_agreed_to_once()
    {
        m_Guest.Me.SetCurrency(100);
        Tap(Auto);
        AssertNothingSent();
        Tap("BtnOk");
        AssertSent(SkillType.SKILL_AUTOFIRE);

        SkillSetting.Instance.SkillDataList[(int)SkillType.SKILL_AUTOFIRE].CDTime = 0.05f;
        m_Guest.Receive(CMD_SKILL_AUTOFIRE_RESPONSE, new NetCmdSkillLock { Seat = 0 });
        // A second reply, as if the player had pressed twice on a slow connection.
        m_Guest.Receive(CMD_SKILL_AUTOFIRE_RESPONSE, new NetCmdSkillLock { Seat = 0 });
        m_Guest.Step(0.1f);
        Assert.Equal((byte)SkillUnlockType.SKILL_AUTOFIRE_UNLOCK, m_Guest.Sent<NetCmdUseSkill>().SkillID);
        Tap(Auto);
        AssertSent(SkillType.SKILL_AUTOFIRE);
    }

    [Fact]
    public void The_lock_holds_until_it_is_taken_off()
    {
        Tap(Lock);
        AssertSent(SkillType.SKILL_LOCK);
        m_Guest.Receive(CMD_SKILL_LOCK_RESPONSE, new NetCmdSkillLock { Seat = 0 });
        Assert.True(m_Guest.Scene.PlayerMgr.AutoLocked);

        Tap(Lock);
        Assert.Equal((byte)SkillUnlockType.SKILL_LOCK_UNLOCK, m_Guest.Sent<NetCmdUseSkill>().SkillID);
        Assert.False(m_Guest.Scene.PlayerMgr.AutoLocked);
    }

    /// <summary>
    /// The player may press once more after he has unlocked a rate, or shot at that spot. This must not buy the next
    /// rate.
    /// </summary>
    [Fact]
    public void The_next_rate_says_what_it_costs_and_is_not_bought_by_a_press_meant_for_something_else()
    {
        const string panel = "UnlockPanel/Panel";
        m_Guest.Step(0.3f);
        Tap("Left/Unlock");
        m_Guest.Step(0.3f);
        Tap("Left/Unlock");
        m_Guest.Step(0.3f);
        Assert.Null(m_Guest.Client.Stage.Find(panel));

        // The offer that the player has looked at opens again as soon as he can pay for it.
        var next = PlayerRole.Instance.RoleInfo.GetRoleUnLockRateIndex();
        var rates = BulletSetting.Instance;
        m_Guest.Receive(CMD_LC_ChangeRoleCurrency, new LC_Cmd_ChangeRoleCurrency { dwCurrencyNum = 9999 });
        m_Guest.Step(0.1f);
        Assert.Contains($"{rates.RateUnlock[next]}", m_Guest.Client.Player.Texts(panel));
        Tap(panel);
        AssertNothingSent();
        m_Guest.Step(0.6f);
        Tap(panel);
        Tap(panel);
        Assert.Equal(next, m_Guest.Sent<CL_Cmd_ChangeRoleRateValue>().RateIndex);
        AssertNothingSent();
    }

    [Fact]
    public void Who_has_bought_the_last_rate_is_offered_none_any_more()
    {
        var rates = m_Guest.Me.GetRateValue();
        var last = (uint)BulletSetting.Instance.BulletRate.Length - 1;
        Array.Fill(rates.Value, byte.MaxValue);
        int256Function.SetBitStates(rates, last, false);
        m_Guest.Receive(CMD_LC_ChangeRoleCurrency, new LC_Cmd_ChangeRoleCurrency { dwCurrencyNum = 999_999 });
        m_Guest.Step(0.6f);
        Tap("UnlockPanel/Panel");
        int256Function.SetBitStates(rates, last, true);
        m_Guest.Receive(CMD_LC_ChangeRoleRateValue, new LC_Cmd_ChangeRoleRateValue { RateValue = rates });
        m_Guest.Step(0.5f);
        Assert.Null(m_Guest.Client.Stage.Find("Left/Unlock") ?? m_Guest.Client.Stage.Find("UnlockPanel/Panel"));
    }

    [Fact]
    public void A_full_lottery_shows_itself_once_however_much_he_goes_on_to_catch()
    {
        const string panel = "LotteryPanel/Panel";
        SharedTable.HangUp();
        Tap("Left/Lottery");
        m_Guest.Step(0.3f);
        Tap("Left/Lottery");
        m_Guest.Step(0.3f);
        Assert.Null(m_Guest.Client.Stage.Find(panel));

        for (var more = 0; more < 2; more++)
        {
            m_Guest.Me.SetLotteryFishSum((byte)(FishConfig.Instance.m_LotteryConfig.MaxLotteryFishSum + more));
            m_Guest.Scene.LogicUI.UpdateLotteryInfo();
            m_Guest.Step(0.3f);
            Assert.Equal(more == 0, m_Guest.Client.Stage.Find(panel) is not null);
            m_Guest.Step(11);
        }
    }

    private void Take(byte cannon) =>
        m_Guest.Receive(CMD_CHANGE_LAUNCHER, new NetCmdChangeLauncher { LauncherType = (byte)(0x80 | cannon) });

    private void Tap(string button)
    {
        m_Guest.Enter();
        m_Guest.Client.Player.Tap(button);
    }

    private void AssertSent(SkillType skill) => Assert.Equal((byte)skill, m_Guest.Sent<NetCmdUseSkill>().SkillID);

    /// <summary>Sends another command, and checks that it is the next one to arrive.</summary>
    private void AssertNothingSent()
    {
        m_Guest.Scene.ChangeDestRate(0);
        m_Guest.Sent<NetCmdChangeRateType>();
    }
}
