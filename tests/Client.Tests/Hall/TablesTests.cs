using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Tests;

/// <summary>Tests shots and catches at a fish table.</summary>
public class TablesTests
{
    /// <summary>Covers each kind of shot, two rooms, a wave, and bots that come, go and change their rates.</summary>
    [Theory, InlineData(1, 0), InlineData(2, 3)]
    public void Whoever_adds_up_shots_and_catches_knows_everybodys_gold(int seed, byte room)
    {
        var guest = new TableGuest(seed, gold: 50_000_000, room: room);
        foreach (var cannon in (byte[])[0, 3, 4])
        {
            guest.Table.ChangeCannon(guest.Me, cannon);
            guest.Table.ChangeRate(guest.Me, guest.Me.Rate - 1);
            guest.Play(130, shoots: step => step % 12 == 0);
        }

        Assert.Single(guest.Heard.OfType<NetCmdClearScene>());
        Assert.All(guest.Table.Sitters, sitter =>
            Assert.Equal(sitter.Role.dwGlobeNum, guest.Seats[sitter.Seat]!.Value.Gold)
        );
        Assert.Equal(guest.Me.Role.dwExp, guest.Exp);
        Assert.Equal(guest.Me.Role.wLevel, guest.Heard.OfType<LC_Cmd_ChangeRoleLevel>().Last().wLevel);
        Assert.Empty(guest.Log);
    }

    [Fact]
    public void Nobody_hears_of_a_shot_that_cannot_be_paid()
    {
        var guest = new TableGuest(1, gold: 3, switches: new() { MostBots = 0 });
        guest.Play(0.1f, shoots: _ => true);
        Assert.Equal(3, guest.Heard.OfType<NetCmdBullet>().Count());
    }

    [Fact]
    public void A_cannon_is_no_faster_than_its_kind_whatever_a_client_asks()
    {
        const float seconds = 60;
        var guest = new TableGuest(1, gold: 1_000_000, switches: new() { MostBots = 0 });
        guest.Play(seconds, shoots: _ => true);
        var usual = seconds / TableGuest.Rules.Launchers.LauncherDataList[guest.Me.Cannon].Interval;
        Assert.InRange(guest.Heard.OfType<NetCmdBullet>().Count(), usual, usual * 1.6);
    }

    /// <summary>
    /// The ID of a shot has only one byte to tell it from the player's other shots, so their number is limited.
    /// </summary>
    [Fact]
    public void A_flood_of_shots_ends_where_their_numbers_would()
    {
        var guest = new TableGuest(1, gold: 100_000, switches: new() { MostBots = 0 });
        guest.Play(5, shoots: _ =>
        {
            for (var i = 0; i < 10; i++)
                guest.Table.Gunfire.Fire(guest.Me, 32_000, 0);
            return false;
        });

        Assert.Equal(
            guest.Table.Gunfire.Shots.Count,
            guest.Table.Gunfire.Shots.DistinctBy(static shot => shot.ID).Count()
        );
        Assert.Equal(guest.Me.Role.dwGlobeNum, guest.Seats[guest.Me.Seat]!.Value.Gold);
    }

    /// <summary>
    /// The last cannon's bullets pass through the fish that they hit. If each hit could catch one, the house would
    /// lose.
    /// </summary>
    [Fact]
    public void A_piercing_bullet_hits_many_fish_and_catches_one()
    {
        var guest = new TableGuest(4, gold: 100_000, switches: new() { MostBots = 0, EveryHitCatches = true });
        guest.Table.ChangeCannon(guest.Me, 4);
        guest.Play(60, shoots: step => step % 50 == 0);

        var bullets = guest.Heard.OfType<NetCmdCatched>().GroupBy(hit => hit.BulletID).ToList();
        Assert.Contains(bullets, hits => hits.Count() > 2);
        Assert.All(bullets, hits => Assert.Single(hits, hit => hit.Fishs![0].CatchEvent == 1));
    }

    /// <summary>At the low rates of the first room red packets would be empty, so none swim there.</summary>
    [Theory, InlineData(0, false), InlineData(3, true)]
    public void Red_packets_swim_where_something_is_in_them(byte room, bool isRich)
    {
        var guest = new TableGuest(
            6,
            gold: 1_000_000_000,
            room: room,
            switches: new() { MostBots = 0, EveryHitCatches = true }
        );
        var medals = 0u;
        guest.Table.Gunfire.Caught += (shot, fish) =>
            medals += TableGuest.Rules.MedalsOf(fish.FishType, shot.Bullet.RateIndex);
        guest.Play(900, shoots: step => step % 10 == 0);

        Assert.Equal(isRich, medals > 0);
        Assert.Equal(medals, guest.Heard.OfType<LC_Cmd_ChangeRoleMedal>().LastOrDefault()?.dwMedalNum ?? 0);
    }

    [Fact]
    public void In_an_hour_the_house_keeps_a_little_and_the_sea_stays_full()
    {
        var guest = new TableGuest(8);
        var shot = 0;
        var won = 0;
        var fullMinutes = 0;
        // Doesn't count what skills catch, since that was paid for with cards.
        guest.Table.Gunfire.Caught += (shot, fish) => won += guest.Table.Gunfire.Shots.Contains(shot) ? fish.Gold : 0;
        for (var minute = 0; minute < 60; minute++)
        {
            guest.Play(60);
            shot += guest
                .Heard.OfType<NetCmdBullet>()
                .Sum(bullet => TableGuest.Rules.Launchers.LauncherDataList[bullet.LauncherType].Consume);
            guest.Heard.Clear();
            fullMinutes += guest.Table.Sea.Fish.FishNum is >= 35 and <= 80 ? 1 : 0;
        }

        // There are about 30,000 shots, so the range has to allow for lucky catches of valuable fish.
        Assert.InRange(won / (double)shot, 0.85, 0.99);
        Assert.InRange(fullMinutes, 50, 60);
        Assert.Empty(guest.Log);
    }
}
