/*
 * Checks activities, proof of a player's name, phone binding and the search for players. The
 * requests go through a guest, but what a real player would get by long play or by text message is
 * produced on the hall's side: hall.Do calls Activities.Count or PhoneCodes.Send directly. Codes
 * made that way are then sent back as the player's input. Tests that need a book use the one path
 * in m_Book, whose directory Dispose removes.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall.Features;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests what the hall stores about its players besides their money.</summary>
public sealed class RecordsTests : IDisposable
{
    private const string Identity = "11010519491231002X";

    /// <summary>
    /// xUnit creates a new instance for each test, so each has a directory of its own and no test
    /// finds another's records.
    /// </summary>
    private readonly string m_Book = Path.Combine(
        Directory.CreateTempSubdirectory("dorvane-book-").FullName,
        "book.db"
    );

    /// <summary>
    /// Runs after the test method has ended, when its halls have been disposed and have let go of
    /// the book.
    /// </summary>
    public void Dispose() => Directory.Delete(Path.GetDirectoryName(m_Book)!, recursive: true);

    [Fact]
    public void An_activity_pays_each_step_once_and_is_there_again_after_a_restart()
    {
        using (var hall = new TestHall(book: m_Book))
        {
            var nemo = hall.LogOn();
            hall.Do(() => hall.Hall.Get<Activities>().Count(nemo.Player, EventTargetType.ET_CatchFish, 5, 5000));
            var all = nemo.Ask<LC_Cmd_GetRoleActionInfo>(CMD_CL_GetRoleActionInfo, new CL_Cmd_GetRoleActionInfo()).Array!;
            Assert.Equal(5000u, Assert.Single(all, static info => info.ActionID == 1).ActionValue);
            // Step numbers are single bits. Step 2 is paid, then refused as already paid, step 4
            // is refused, and step 1 is paid last, so steps can be claimed in any order.
            foreach (var (step, isPaid) in ((uint, bool)[])[(2, true), (2, false), (4, false), (1, true)])
            {
                var answer = nemo.Ask<LC_Cmd_GetOnceActionInfo>(
                    CMD_CL_GetActionReward,
                    new CL_Cmd_GetActionReward { ActionID = 1, OnceID = step }
                );
                Assert.Equal(isPaid, nemo.Heard.OfType<LC_Cmd_GetActionReward>().Any());
                // For the repeated step 2 the bit is set already, so the bit alone would look like
                // a payment. Only a paid step brings another message besides the answer.
                Assert.Equal(isPaid, (answer.ActionInfo.ActionStates & step) != 0 && nemo.Heard.Count > 1);
            }
        }
        using var again = new TestHall(book: m_Book);
        var question = new CL_Cmd_GetOnceActionInfo { ActionID = 1 };
        var known = again.LogOn().Ask<LC_Cmd_GetOnceActionInfo>(CMD_CL_GetOnceActionInfo, question);
        // Steps 1 and 2 were paid, and 1 | 2 = 3. The refused step 4 has left no mark.
        Assert.Equal(3u, known.ActionInfo.ActionStates);
    }

    [Fact]
    public void A_name_is_proved_once_and_the_identity_number_is_not_kept()
    {
        using var hall = new TestHall(book: m_Book);
        var nemo = hall.LogOn();
        byte Prove(uint code) =>
            nemo.Ask<LC_Pkt_RealnameAuth>(CL_Cmd_RealnameAuth, new CL_Pkt_RealnameAuth
            {
                iTelphone = 13800138000,
                iCheckCode = code,
                szRealname = "Nemo",
                szIdentity = Identity,
            }).byResult;
        uint code = 0;
        // The code is assigned inside the hall's call, so the variable has to exist before it, and
        // Do must have finished before the code is used.
        hall.Do(() => code = hall.Hall.Get<PhoneCodes>().Send(13800138000));
        Assert.Equal(1, Prove(code + 1));
        Assert.Equal(0, Prove(code));
        // A fresh code rules out the used one as the reason: the second proof is refused because
        // the name has been proved already.
        hall.Do(() => code = hall.Hall.Get<PhoneCodes>().Send(13800138000));
        Assert.Equal(1, Prove(code));

        var known = nemo.Ask<LC_Cmd_LoadUserEntity>(CMD_CL_LoadUserEntity, new CL_Cmd_LoadUserEntity()).UserEntityInfo;
        // Only the last four of the 18 characters come back, behind 14 asterisks.
        Assert.Equal(("Nemo", "**************002X", 13800138000ul), (known.Name, known.IdentityID, known.Phone));
    }

    [Fact]
    public void A_bound_phone_stays_and_its_gift_comes_once()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        const long own = 13800138000,
            other = 13900139000;
        // Each call makes a new code, so Prove always hands in a valid one, and a refusal must be
        // due to the phone number.
        uint SendCode(long phone)
        {
            uint code = 0;
            hall.Do(() => code = hall.Hall.Get<PhoneCodes>().Send((ulong)phone));
            return code;
        }
        byte Prove(long phone) =>
            nemo.Ask<LC_Pkt_RealnameAuth>(CL_Cmd_RealnameAuth, new CL_Pkt_RealnameAuth
            {
                iTelphone = phone,
                iCheckCode = SendCode(phone),
                szRealname = "Nemo",
                szIdentity = Identity,
            }).byResult;

        var gold = nemo.Player.Balances.Gold;
        var phone = new CL_Pkt_BindTelphone { ITELPHONE = own, ICHECKCODE = SendCode(own) };
        Assert.Equal(0, nemo.Ask<LC_Pkt_BindTelphone>(CL_Cmd_BindTelphone, phone).BRESULT);
        var rewarded = nemo.Player.Balances.Gold;
        Assert.True(rewarded > gold);
        // A tuple is evaluated from left to right, so the foreign number is tried first. Its
        // refusal must not use up the player's one proof, which then succeeds with the bound
        // number.
        Assert.Equal((1, 0), (Prove(other), Prove(own)));
        // Proving the name with the bound phone succeeds but brings no second gift, and the
        // refused number hasn't replaced the bound one.
        Assert.Equal((rewarded, (ulong)own), (nemo.Player.Balances.Gold, nemo.Player.Account.Phone));
    }

    [Fact]
    public void Who_is_looked_for_in_vain_is_told_to_be_nobody()
    {
        using var hall = new TestHall();
        // A search without a result is still answered, with user ID 0, so that the client isn't
        // left waiting.
        var nobody = new CL_Cmd_QueryUserByGameID { GameID = 4_000_000 };
        var answer = hall.LogOn().Ask<LC_Cmd_QueryUserOnce>(CMD_CL_QueryUserByGameID, nobody);
        Assert.Equal(0u, answer.RoleInfo.dwUserID);
    }
}
