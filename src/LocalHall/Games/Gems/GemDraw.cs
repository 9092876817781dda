using Dorvane.Client.Config;
using Dorvane.Client.Games.Gems;

namespace Dorvane.LocalHall.Games.Gems;

/// <summary>The gems of one round, drawn for a player or a bot, and what they win.</summary>
internal sealed class GemDraw
{
    public const double KeyChance = 0.02;
    public const double LuckyKeyChance = 0.3;

    /// <summary>The great bonus, as a multiple of the whole bet.</summary>
    private const int SuperBonus = 20;

    /// <summary>
    /// Draws the gems and plays the round to its end. Keys are drawn only as gems come into sight, so that there are
    /// never more keys than the current door still needs.
    /// </summary>
    /// <param name="bet">Gold per line.</param>
    public GemDraw(
        tagQuibConfig config,
        Random chance,
        GemGame game,
        uint bet,
        byte lines,
        double keyChance = KeyChance
    )
    {
        var keysLeft = game.KeysMissing;
        var usedGems = new int[QuibStacks.Count]; // of each stack
        Stacks = new DiamondType[QuibStacks.Count][];
        for (var x = 0; x < Stacks.Length; x++)
        {
            Stacks[x] = new DiamondType[QuibStacks.High];
            // Each stage has five kinds of gems of its own.
            for (var y = 0; y < QuibStacks.High; y++)
            {
                var kindOfStage = chance.Next(1, 6);
                Stacks[x][y] = (DiamondType)(kindOfStage + (5 * game.Stage));
            }
        }
        // The round takes gems from NextGem, which replaces some of those in Stacks by keys.
        Round = new(config, game.Stage, NextGem, bet, lines);
        Round.Finish();
        if (Round.IsSuper)
            Bonus = SuperBonus * bet * lines;

        // The next gem of stack x.
        DiamondType NextGem(int x)
        {
            var y = usedGems[x];
            var isStackEmpty = y == QuibStacks.High;
            if (isStackEmpty)
                return DiamondType.FAKE_GEM;
            usedGems[x]++;
            var isKey = false;
            if (keysLeft > 0)
                isKey = chance.NextDouble() < keyChance;
            if (isKey)
            {
                keysLeft--;
                Stacks[x][y] = DiamondType.GoldKey;
            }
            return Stacks[x][y];
        }
    }

    public DiamondType[][] Stacks { get; }

    /// <summary>The round, already played to its end.</summary>
    public QuibRound Round { get; }

    public uint Bonus { get; }

    public long Won => Round.Won + Bonus;
}
