/*
 * Sends profile changes and presents as HallGuest requests, and compares the hall's answers with
 * the balances and bags of the players concerned. Each test has a small local function that wraps
 * one request and returns its result, so a series of refusals and successes reads as a list.
 * Refused requests come first or in between, because the final totals then also prove that they
 * cost nothing. The first test closes its hall and opens another on the same file to see what was
 * stored.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests what players change in their profiles, and what they give each other.</summary>
public sealed class ProfilesTests
{
    private const uint Bowl = 1700;
    private const uint Beans = 1801;
    private const uint Rose = 1201;
    /// <summary>
    /// Eleven digits don't fit into 32 bits, whose limit is about 4.29 billion, hence a long.
    /// </summary>
    private const long Phone = 13_800_138_000;

    [Fact]
    public void Name_face_and_phone_outlive_the_hall()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "book.db");
        using (var hall = new TestHall(book: file))
        {
            var nemo = hall.LogOn();
            var ned = hall.LogOn("ned_land");
            // A new name costs one item 802. The first attempt fails for lack of it, and the
            // second because Ned has the name. Of the two items given, one is left after the
            // successful third attempt, so the refusal took none.
            Assert.False(Rename("Nautilus"));
            hall.Do(() => nemo.Player.Give(802, 2));
            Assert.False(Rename(ned.Player.Role.NickName));
            Assert.True(Rename("Nautilus"));
            Assert.Equal(1u, nemo.Player.Count(802));
            var face = new CL_Cmd_ChangeRoleNormalFaceID { dwFaceID = 4 };
            Assert.Equal(4u, nemo.Ask<LC_Cmd_ChangeRoleFaceID>(CMD_CL_ChangeRoleNormalFaceID, face).dwFaceID);

            var gold = nemo.Player.Count(Goods.Gold);
            var reply = JsonDocument.Parse(hall.Browse($"/api/sms/index?mobile={Phone}")!).RootElement;
            var message = reply.GetProperty("Message").GetString()!;
            // Picks the last four digits of the message: nothing but non-digits may follow them.
            // From "13800138000: 4821." it takes 4821 and not a part of the phone number.
            var code = uint.Parse(Regex.Match(message, "[0-9]{4}(?=[^0-9]*$)").Value);
            // A wrong code doesn't spoil the right one, which still works afterwards. Used a
            // second time, that one is refused, so the 10,000 gold below comes once.
            Assert.Equal(1, Bind(code + 1));
            Assert.Equal(0, Bind(code));
            Assert.NotEqual(0, Bind(code));
            Assert.Equal(gold + 10_000, nemo.Player.Count(Goods.Gold));

            bool Rename(string name) =>
                nemo.Ask<LC_Cmd_ChangeRoleNickName>(
                    CMD_CL_ChangeRoleNickName,
                    new CL_Cmd_ChangeRoleNickName { NickName = name }
                ).Result;
            byte Bind(uint number) =>
                nemo.Ask<LC_Pkt_BindTelphone>(
                    CL_Cmd_BindTelphone,
                    new CL_Pkt_BindTelphone { ITELPHONE = Phone, ICHECKCODE = number }
                ).BRESULT;
        }
        using (var hall = new TestHall(book: file))
        {
            // This hall has only the file to go by, so name, face and phone must all have been
            // written to it.
            var nemo = hall.LogOn();
            Assert.Equal(("Nautilus", 4u), (nemo.Player.Role.NickName, nemo.Player.Role.dwFaceID));
            Assert.Equal(
                (ulong)Phone,
                nemo.Ask<LC_Cmd_LoadUserEntity>(CMD_CL_LoadUserEntity, new CL_Cmd_LoadUserEntity()).UserEntityInfo.Phone
            );
        }
    }

    [Fact]
    public void Only_who_knows_the_old_password_sets_a_new_one()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // A password travels as three checksums. The first attempt has the wrong old ones and must
        // change nothing, or the second attempt, with the right ones, would fail.
        Assert.False(Change([9, 9, 9], [1, 2, 3]));
        Assert.True(Change([0, 0, 0], [1, 2, 3]));
        Assert.Equal([1u, 2u, 3u], nemo.Player.Account.Password);

        bool Change(uint[] old, uint[] next) =>
            nemo.Ask<LC_Cmd_ResetPassword>(CMD_CL_ResetPassword, new CL_Cmd_ResetPassword
            {
                OldPasswordCrc1 = old[0],
                OldPasswordCrc2 = old[1],
                OldPasswordCrc3 = old[2],
                NewPasswordCrc1 = next[0],
                NewPasswordCrc2 = next[1],
                NewPasswordCrc3 = next[2],
            }).Result;
    }

    [Fact]
    public void Bowls_change_hands_once_and_only_from_the_second_rank_on()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        hall.Do(() => nemo.Player.Give(Bowl, 3));
        // At this point Nemo has enough bowls and a valid receiver, so only rank can be the reason
        // for the refusal. Both ranks count: raising his own to 2 isn't enough until Ned's is 2 as
        // well.
        Assert.False(Give(ned.Player.ID, 2));
        hall.Do(() => nemo.Player.Role.VipLevel = 2);
        // At Ned's VIP level, his bag wouldn't show the bowls.
        Assert.False(Give(ned.Player.ID, 2));
        hall.Do(() => ned.Player.Role.VipLevel = 2);
        // In turn: a receiver who doesn't exist, the giver himself, more than the three bowls in
        // the bag, and none at all. As || stops at the first true, the assertion passes only if
        // all four were sent and refused.
        Assert.False(Give(1, 2) || Give(nemo.Player.ID, 2) || Give(ned.Player.ID, 4) || Give(ned.Player.ID, 0));
        // The receiver need not be online: the bowls must reach his bag although his link is gone.
        ned.HangUp();
        Assert.True(Give(ned.Player.ID, 2));
        // One bowl is left of three, so a second gift of two fails as a whole. The sums below, 1
        // and 2, show that no bowl was lost or doubled.
        Assert.False(Give(ned.Player.ID, 2));
        Assert.Equal((1u, 2u), (nemo.Player.Count(Bowl), ned.Player.Count(Bowl)));

        bool Give(uint to, uint sum) =>
            nemo.Ask<LC_Cmd_OnAcceptItem>(CMD_CL_OnAcceptItem, new CL_Cmd_OnAcceptItem
            {
                dwID = to,
                ItemID = Bowl,
                ItemSum = sum,
                GameIDorUserID = true,
            }).Result;
    }

    [Fact]
    public void Beans_cost_gold_unless_they_were_a_present_themselves()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        var gold = nemo.Player.Count(Goods.Gold);
        // The expected codes follow the order of the requests: 2 for an unknown receiver, 1 for an
        // amount that can't be paid, 3 for zero, 0 for success. At 1,000 gold each, the price of
        // uint.MaxValue beans would be -1,000 in signed 32-bit arithmetic, so the hall must refuse
        // it rather than pay the sender.
        Assert.Equal(
            [2, 1, 3, 0],
            [
                Send(nemo, 1, 1),
                Send(nemo, ned.Player.ID, uint.MaxValue),
                Send(nemo, ned.Player.ID, 0),
                Send(nemo, ned.Player.ID, 5),
            ]
        );
        // Only the last request was carried out: 5 beans for 5,000 gold.
        Assert.Equal((gold - 5000, 5u), (nemo.Player.Count(Goods.Gold), ned.Player.Count(Beans)));

        gold = ned.Player.Count(Goods.Gold);
        // Ned has the five beans that he was given. They go first and are free, and only the sixth
        // is bought, for 1,000 gold.
        Assert.Equal(0, Send(ned, nemo.Player.ID, 6));
        Assert.Equal(gold - 1000, ned.Player.Count(Goods.Gold));
        Assert.Equal(0u, ned.Player.Count(Beans));
        Assert.Equal(6u, nemo.Player.Count(Beans));

        static byte Send(HallGuest from, uint to, uint sum) =>
            from.Ask<LC_Pkt_SendGoldBean>(CL_Cmd_SendGoldBean, new CL_Pkt_SendGoldBean
            {
                dwRecvUserID = to,
                dwItemID = Beans,
                dwItemNum = sum,
            }).byResult;
    }

    [Fact]
    public void A_rose_out_of_the_bag_is_free_and_makes_the_other_charming()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        hall.Do(() => nemo.Player.Give(Rose, 2));
        var gold = nemo.Player.Count(Goods.Gold);
        // Two roses come out of the bag, which is then empty, so the third costs 1,000 gold. A
        // million would cost 1,000 million, which he doesn't have: the answer is a refusal that
        // still states the charm of 3.
        Assert.Equal((true, 2), Throw(2));
        Assert.Equal((true, 3), Throw(1));
        Assert.Equal((false, 3), Throw(1_000_000));
        Assert.Equal(gold - 1000, nemo.Player.Count(Goods.Gold));
        // Ned is told his new total each time, not the increase, and hears nothing of the refused
        // throw.
        Assert.Equal(
            [2u, 3u],
            ned.Heard.OfType<LC_Cmd_ChangeRoleCharmValue>().Select(static told => told.CharmArray[0])
        );

        (bool, int) Throw(uint sum)
        {
            var answer = nemo.Ask<LC_Cmd_ChangeRoleCharmResult>(
                CMD_CL_ChangeOtherUserCharm,
                new CL_Cmd_ChangeOtherUserCharm { dwDestUserID = ned.Player.ID, ItemSum = sum }
            );
            return (answer.Result, answer.dwDestUserCharmValue);
        }
    }
}
