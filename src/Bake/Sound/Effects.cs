/*
 * Composes each effect from small synthetic tones, with the building blocks of Kit. Tones are
 * added to sound together, multiplied to set their level, and moved with After, so a recipe reads
 * like a short score in seconds. The table stores recipes as functions, so a tone is made when an
 * entry's Recipe is called. Entries that come in series, such as hands of cards, wheel areas and
 * dice, call methods below the table, which turn a number or a pair of strings into notes. Further
 * down are instruments, such as the drum and the gong, that combine Kit's simpler sounds.
 */
using Dorvane.Client.Resources;
using static Dorvane.Bake.Sound.Kit;
using static Dorvane.Client.Resources.OrdianryMusic;
using static Dorvane.Client.Resources.SkillMusic;

namespace Dorvane.Bake.Sound;

/// <summary>
/// All sound effects: their slots, their loudness, when players hear them, and how they are made. Tuned effects only
/// use the notes d, e, g, a and b, which belong to the keys of all the music.
/// </summary>
public static class Effects
{
    // In LUFS. For comparison: the music has about -30, since by default it is played at a quarter of its volume.
    private const double Often = -29;
    /// <summary>
    /// These values are for the loudest moment of a whole effect. The factors inside a recipe only
    /// balance its parts against each other.
    /// </summary>
    private const double Now = -26;
    private const double Event = -22;
    /// <summary>
    /// 10 dB above Often, which is about three times the amplitude: 10 to the power of 10 / 20 is
    /// 3.16.
    /// </summary>
    private const double Big = -19;

    // Gifts and looped effects are also played at a quarter of their volume, so they are recorded louder.
    private const double Gift = -13;
    /// <summary>
    /// A quarter of the volume takes off about 12 dB, since 20 * log10(0.25) is -12.04. A looped
    /// effect at -16 is then heard at about -28, between Often and Now, and a gift at -13 at about
    /// -25, between Now and Event.
    /// </summary>
    private const double Lasting = -16;

    /// <summary>The notes of effects that rise or fall step by step, such as the sum of the dice, in ascending order.</summary>
    private static readonly string[] m_Steps = ["d5", "e5", "g5", "a5", "b5", "d6"];

    // Notes of the animal wheel: the calls of its colours (red, yellow, green) and the answers of its animals (panda,
    // monkey, rabbit, lion).
    private static readonly string[] m_Calls = ["g5 b5 d6", "d5 g5 b5", "b4 d5 g5"];
    /// <summary>
    /// Indexed by the animal, 0 to 3, as m_Calls is by the colour. Both orders must match the order
    /// of the twelve slots in the table: swapping two strings here swaps two animals in every
    /// colour.
    /// </summary>
    private static readonly string[] m_Answers = ["g4 d5 g5", "b4 e5 b5", "d5 a5 d6", "g4 b4 d5 g5 b5"];

    /// <summary>
    /// The array is filled when the class is initialised, but the recipes run later. The enum of a
    /// slot selects the constructor of Effect and so the file name: value 12 of OrdianryMusic gives
    /// 012, value 3 of SkillMusic gives S3. In the spread entries, the position of a slot decides
    /// its sound: i + 1 is the points of a hand, area / 4 the colour, area % 4 the animal, and i +
    /// 2 the sum of the dice. Reordering these lists therefore gives slots other sounds.
    /// </summary>
    public static readonly Effect[] All =
    [
        // Windows
        new(m_CloseUI, Now, "a window closes", () => Wood("a4", 0.18) + Wood("e4", 0.25).After(0.06)),
        new(m_BtnMusic, Now, "a button is pressed", () => Glide(520, 1050, 0.07) + Wood("d5", 0.16) * 0.5),
        new(SignGetReward, Event, "a reward box opens", () => (Row("d4 g4 a4 b4 d5 g5", 0.05, note => Pluck(note, 1.2)) + Chord("g5 b5 d6", note => Bell(note, 1.2, 0.6)).After(0.32) * 0.35).Room(0.9, 0.3)),
        new(m_lottery1, Now, "the lottery cards turn down to be shuffled", () => Row("b5 a5 g5 e5 d5", 0.07, note => Bell(note, 0.6, 0.7)).Room(0.6, 0.25)),
        new(m_lottery2, Often, "one card turns", () => Rush(1500, 3800, 0.13, 0.5) + Wood("e5", 0.1).After(0.08) * 0.4),
        new(m_lottery3, Now, "a card is picked", () => Wood("d5", 0.12) + Row("g5 d6", 0.07, note => Bell(note, 0.7, 0.8)).After(0.05)),
        new(m_lottery4, Now, "the won card flies to its owner", () => Rush(600, 2600, 0.5, 0.6) * 0.8 + Row("d5 g5 b5 d6", 0.07, note => Bell(note, 0.8, 0.6)).After(0.25)),
        new(dianji, Now, "a friend writes, or somebody wants to be one", () => (Row("g5 g5", 0.1, note => Wood(note, 0.08)) + Row("b5 d6", 0.1, note => Bell(note, 0.7, 0.7)).After(0.2) * 0.7).Room(0.5, 0.2)),

        // Money
        new(m_GoldJump, Now, "coins hop out", () => Bell("e6", 0.22, 1.4) * 0.7 + Bell("a6", 0.5, 1.2).After(0.06) + Bell("a6", 0.3, 1.2).After(0.19) * 0.3),
        new(DiamondGet, Event, "diamonds are won", () => Row("d6 g6 b6 d7", 0.06, note => Bell(note, 0.9, 0.5, 2.76)).Room(0.8, 0.3)),
        new(m_Brolla17, Often, "a chip is laid; a bullet rate is unlocked", () => Wood("b6", 0.05) + Wood("g6", 0.07).After(0.025) + Bell("d7", 0.12, 0.8, 2.76) * 0.3),

        // The card table: the better a hand, the longer its jingle.
        new(startGame, Event, "bets are open", () => (Row("d5 a5", 0.14, note => Bell(note, 0.9, 0.7)) + Chord("d5 g5 b5", note => Pluck(note, 1.1)).After(0.3) * 0.5).Room(0.8, 0.25)),
        new(startSendCard, Event, "bets are closed", () => (Bell("a5", 0.8, 1) + Bell("d5", 1.1, 1).After(0.18)).Room(0.8, 0.25)),
        new(m_Brolla15, Now, "the player's own chips fall", () => Row("g6 b6 g6 d7", 0.05, note => Wood(note, 0.06)) + Bell("d6", 0.2, 0.8, 2.76).After(0.08) * 0.3),
        new(m_Brolla16, Often, "a card is dealt", () => Rush(3400, 1500, 0.11, 0.25) + Wood("a4", 0.05).After(0.07) * 0.5),
        new(m_Brolla20, Event, "a worthless hand", () => Row("e4 d4", 0.16, note => Wood(note, 0.25)) + Glide(230, 130, 0.35).After(0.16) * 0.4),
        .. ((OrdianryMusic[])[m_Brolla1, m_Brolla2, m_Brolla3, m_Brolla4, m_Brolla5, m_Brolla6, m_Brolla7, m_Brolla8, m_Brolla9])
            .Select((sound, i) => new Effect(sound, Event, $"a hand of {i + 1} points", () => Points(i + 1))),
        new(m_Brolla10, Event, "a full ten", () => (Row("d5 g5 a5 b5 d6", 0.07, note => Pluck(note, 1)) + Chord("g5 b5 d6", note => Bell(note, 1.2, 0.6)).After(0.36) * 0.5).Room(0.9, 0.3)),
        new(m_Brolla11, Big, "five royals", () => (Row("d5 g5 b5", 0.1, note => Brass(note, 0.13)) + Chord("g4 d5 g5 b5", note => Brass(note, 0.9)).After(0.32) * 0.6).Room(1, 0.25)),
        new(m_Brolla12, Big, "four cards alike", () => (Row("g5 g5 g5 g5", 0.1, note => Brass(note, 0.1)) + Chord("g4 b4 d5 g5", note => Brass(note, 0.9)).After(0.42) * 0.6).Room(1, 0.25)),
        new(m_Brolla13, Big, "five small cards", () => (Row("d5 e5 g5 a5 b5 d6", 0.07, note => Bell(note, 0.6, 0.7)) + Chord("g4 d5 g5 b5", note => Brass(note, 0.9)).After(0.46) * 0.6).Room(1, 0.25)),

        // The boss hunt
        new(QuorvikPointe, Lasting, "the harpoon is aimed, again and again", () => Row("d5 g5 a5 g5", 0.15, note => Wood(note, 0.09)) + Rush(300, 700, 0.58, 0.5) * 0.25),

        // Cannons
        new(m_Shot_1, Often, "the shell cannon fires", () => Glide(430, 140, 0.1, 2) + Rush(900, 350, 0.09, 0.05) * 0.5),
        new(m_Shot_2, Often, "the coral cannon fires two barrels", () => Glide(520, 170, 0.09, 2) + Glide(430, 140, 0.1, 2).After(0.045) + Rush(1200, 400, 0.12, 0.05) * 0.5),
        new(m_Shot_3, Often, "the eel cannon fires", () => Glide(1250, 260, 0.13, 2).Tremble(70, 0.5) * 0.6 + Glide(260, 90, 0.13, 2)),
        new(m_Shot_4_5, Often, "the ice or the dragon cannon fires", () => Glide(240, 55, 0.22, 2) + Rush(2200, 450, 0.24, 0.08) * 0.7),
        new(m_ChangeGun, Now, "another cannon is mounted", () => Wood("d4", 0.08) + Rush(500, 1600, 0.22, 0.7).After(0.03) * 0.6 + Wood("a4", 0.15).After(0.22) + Bell("a5", 0.3, 1.6).After(0.22) * 0.2),

        // Catches. Several sounds play together: the splash is the lowest, the fish's voice is above it, and the coins are the highest.
        new(m_Hit_1_2, Now, "the shell or the coral cannon catches a fish", () => Splash(0.3) + Glide(260, 620, 0.1).After(0.05)),
        new(m_Hit_3, Now, "the eel cannon catches a fish", () => Splash(0.3) + Glide(900, 300, 0.22).Tremble(55, 0.8).After(0.02) * 0.5),
        new(m_Hit_4, Now, "the ice cannon catches a fish", () => Splash(0.25) * 0.8 + Shower(7, 0.3, "d6 e6 g6 a6 b6", note => Bell(note, 0.25, 0.4, 2.76)) * 0.4),
        new(m_Hit_5, Now, "the dragon cannon catches a fish", () => Splash(0.45) + Glide(160, 50, 0.4, 2) + Bell("d4", 0.9, 1.4, 1.41) * 0.3),
        new(fish1, Now, "clownfish: a giggle", () => Row("b4 d5 g5", 0.085, note => Peep(note, 1.25, 0.09))),
        new(fish3, Now, "butterfly fish: a flutter of wings", () => Row("g5 b5 g5 d6 b5", 0.055, note => Bell(note, 0.3, 0.3, 2))),
        new(fish6, Now, "puffer: the air goes out", () => Voice(760, 260, 0.5, 1300, 0.06) * 0.6 + Rush(2600, 900, 0.5, 0.1) * 0.6),
        new(fish9, Now, "lobster: clapping claws", () => Row("g5 g5 d6", 0.09, note => Wood(note, 0.09))),
        new(fish10, Now, "lionfish: rattling spines", () => Shower(11, 0.35, "d5 e5 g5 a5 b5", note => Wood(note, 0.09))),
        new(fish12, Now, "octopus and kraken: suckers let go", () => Glide(170, 420, 0.13) + Glide(140, 360, 0.13).After(0.12) + Glide(190, 520, 0.15).After(0.25)),
        new(fish16, Now, "dolphin: clicks and a whistle", () => Row("b6 b6 b6 b6", 0.035, note => Wood(note, 0.03) * 0.5) + Glide(1300, 2300, 0.18, 2).After(0.15) + Glide(2200, 1500, 0.2).After(0.33)),
        new(fish18, Now, "hammerhead: a knock and a grumble", () => Glide(170, 60, 0.25, 2) + Voice(120, 75, 0.45, 420, 0.05).After(0.08) * 0.8),
        new(fish19, Event, "shark: a growl", () => Voice(140, 62, 0.7, 520, 0.1).Tremble(24, 0.5) + Rush(300, 900, 0.6) * 0.4),
        new(fish20, Event, "whales: their song", () => (Voice(196, 294, 0.7, 700) + Voice(294, 220, 0.8, 600).After(0.6)).Soft(2200).Room(1.4, 0.5)),
        new(fish22, Event, "golden shark: a growl full of gold", () => Voice(140, 70, 0.6, 520, 0.1).Tremble(24, 0.5) + Shower(12, 0.7, "d6 g6 a6 b6", note => Bell(note, 0.4)).After(0.15) * 0.35),
        new(fish25, Big, "dragon king and sea god: horns and a gong", () => (Gong("d3", 2.4) + Chord("d4 a4 d5", note => Horn(note, 1.1)).After(0.1) * 0.5).Room(1.5, 0.3)),
        new(fish26, Event, "lucky koi: a run on the zither", () => Row("d5 e5 g5 a5 b5 d6", 0.06, note => Pluck(note, 0.9)).Room(0.6, 0.2)),
        new(fish27, Event, "lucky cat shark: a meow and its bell", () => Voice(520, 740, 0.2, 1100) + Voice(740, 430, 0.35, 1500).After(0.14) + Row("b6 b6", 0.12, note => Bell(note, 0.4, 1, 2.76)).After(0.3) * 0.4),
        new(fish28, Event, "golden turtle: slow steps and a chime", () => Row("d4 g4 d4", 0.16, note => Wood(note, 0.2)) + Chord("g5 b5 d6", note => Bell(note, 1.1, 0.7)).After(0.45) * 0.4),
        new(fish29, Event, "dancing lion: drums and cymbals", () => Row("- - -", 0.13, _ => Drum(0.3)) + Cymbal(0.9).After(0.39) * 0.7 + Cymbal(0.2).After(0.13) * 0.4),

        // The car race
        new(Car_Bet, Now, "a bet is laid on a car", () => Wood("g6", 0.06) + Bell("b6", 0.2, 0.8, 2.76).After(0.03) * 0.3),
        new(Car_Cheer, Often, "the stands cheer", () => (Rush(900, 1500, 0.7, 0.3, 1.1).Tremble(9, 0.4) * 0.6 + Shower(8, 0.5, "g5 b5 d6", note => Peep(note, 1.3, 0.08)) * 0.3).Soft(3000)),
        new(Car_MoveEnd, Big, "the light stops at the winner", () => (Row("d5 g5 b5", 0.09, note => Brass(note, 0.13)) + Chord("g4 d5 g5 b5", note => Brass(note, 0.9)).After(0.3) * 0.6 + Glide(180, 420, 0.5, 2) * 0.4).Room(1, 0.25)),
        new(Car_Move, Often, "the light comes past a car", () => Wood("d6", 0.04) + Glide(700, 420, 0.05, 2) * 0.4),
        new(Car_PleaseBet, Event, "bets are open: engines start", () => Glide(70, 190, 0.5, 3).Tremble(28, 0.5) * 0.6 + Row("d5 g5 d6", 0.12, note => Bell(note, 0.7, 0.7)).After(0.3)),
        new(Car_BetEnd, Event, "bets are closed: three lights and off", () => Row("d5 d5 d5", 0.16, note => Bell(note, 0.25, 1)) + Bell("d6", 0.8, 1).After(0.5) + Glide(110, 420, 0.7, 3).Tremble(34, 0.4).After(0.5) * 0.5),

        // Great moments
        new(m_bosscoming, Big, "a boss is on its way: leads into its tune two seconds later", () => (Row("- - - -", 0.42, _ => Drum(0.6)) + Horn("e3", 0.7) * 0.5 + Horn("e3", 0.35).After(0.84) * 0.5 + Chord("b3 e4", note => Horn(note, 0.9)).After(1.2) * 0.5).Room(1, 0.35)),
        new(catch_bossfish, Big, "a boss or a red packet is caught", () => (Drum(0.9) * 1.2 + Splash(0.9) * 0.7 + Cymbal(1.4) * 0.25 + Shower(26, 1.5, "d6 e6 g6 a6 b6", note => Bell(note, 0.4)).After(0.15) * 0.25).Room(1, 0.2)),
        new(BingGo, Big, "the big win's fanfare", () => (Row("d5 g5 b5", 0.11, note => Brass(note, 0.14)) + Chord("g4 d5 g5 b5 d6", note => Brass(note, 1.1)).After(0.36) * 0.6 + Row("g6 b6 d7", 0.08, note => Bell(note, 1.2, 0.5)).After(0.4) * 0.2).Room(1.1, 0.25)),
        new(m_ClearFish, Event, "a wave sweeps the room clean", () => Rush(250, 1100, 2.4, 0.45, 1.1) + Rush(1800, 700, 2.2, 0.6, 1.2, seed: 2).After(0.2) * 0.4 + Shower(14, 1.6, "d5 g5 a5 b5", note => Peep(note, 1.5, 0.07)).After(0.5) * 0.1),

        // Skills
        new(m_ClickSkill, Now, "a skill is chosen", () => Rush(700, 3000, 0.35, 0.7) * 0.6 + Row("d5 a5 d6", 0.06, note => Bell(note, 0.5, 0.6))),
        new(m_Skill_0, Event, "the lightning skill catches fish", () => (Crack(0.25) + Glide(150, 45, 0.9, 2) * 0.5 + Rush(260, 120, 1.2, 0.1, 1.2).After(0.05)).Soft(3800).Room(1.2, 0.3)),
        new(m_skill_1, Event, "the freezing skill catches fish", () => Rush(4200, 2200, 0.7, 0.1) * 0.4 + Shower(16, 0.6, "d6 e6 g6 a6 b6 d7", note => Bell(note, 0.5, 0.4, 2.76)) * 0.5),
        new(m_Skill_2, Event, "the tornado catches fish", () => Rush(260, 900, 1.4, 0.5, 0.35).Tremble(7, 0.6) + Rush(700, 1900, 1.3, 0.5, 0.5, seed: 2).Tremble(9, 0.7) * 0.4),
        new(m_Skill_3, Event, "the volcano catches fish", () => (Glide(110, 38, 1, 2) + Rush(160, 420, 1.5, 0.15, 1.2) + Shower(12, 0.9, "d3 g3 a3 b3", note => Wood(note, 0.12)).After(0.15) * 0.4).Room(1, 0.25)),
        new(m_SuperSkill_1_2, Event, "the laser of the shell or the coral cannon catches fish", () => Beam(440)),
        new(m_SuperSkill_3, Event, "the eel cannon's laser catches fish", () => Beam(392).Tremble(32, 0.7)),
        new(m_SuperSkill_4, Event, "the ice cannon's laser catches fish", () => Beam(494) + Shower(10, 0.6, "d6 g6 b6 d7", note => Bell(note, 0.4, 0.4, 2.76)) * 0.3),
        new(m_SuperSkill_5, Event, "the dragon cannon's laser catches fish", () => Beam(294) + Gong("d3", 1.4) * 0.5),

        // The animal wheel: first the notes of the colour (red is the highest), then the chord of the animal.
        .. ((OrdianryMusic[])[m_redpanda, m_redmonkey, m_redrabbit, m_redlion, m_yellowpanda, m_yellowmonkey, m_yellowrabbit, m_yellowlion, m_greenpanda, m_greenmonkey, m_greenrabbit, m_greenlion])
            .Select((sound, area) => new Effect(sound, Event, "the wheel stops at one of its twelve areas", () => WheelArea(m_Calls[area / 4], m_Answers[area % 4]))),
        new(m_panda, Event, "the panda bows: two soft steps and a yawn", () => Row("d4 g4", 0.2, note => Wood(note, 0.2)) + Voice(240, 150, 0.6, 620, 0.04).After(0.35)),
        new(m_monkey, Event, "the monkey bows: it chatters", () => Row("g5 b5 g5 d6 b5", 0.085, note => Peep(note, 1.35, 0.07)) + Voice(620, 980, 0.22, 1500, 0.05).After(0.42) * 0.5),
        new(m_rabbit, Event, "the rabbit bows: three hops and a squeak", () => Row("d5 g5 b5", 0.14, note => Peep(note, 1.5, 0.1)) + Row("d6 g6", 0.08, note => Bell(note, 0.5, 0.6)).After(0.44) * 0.5),
        new(m_lion, Event, "the lion bows: a friendly roar", () => (Voice(130, 78, 0.8, 560, 0.08).Tremble(26, 0.4) + Chord("g4 d5", note => Brass(note, 0.6)).After(0.3) * 0.25).Room(0.8, 0.2)),
        new(m_onchip, Now, "a bet is laid on the wheel", () => Wood("g6", 0.06) + Wood("d6", 0.08).After(0.04) + Bell("b6", 0.25, 0.8, 2.76).After(0.04) * 0.3),
        new(m_cd, Now, "a second before bets close; the pointer reaches another lamp", () => Wood("d6", 0.07) + Bell("d6", 0.12, 0.6) * 0.3),
        new(m_cdover, Event, "bets are closed", () => (Bell("g5", 0.9, 1) + Bell("d5", 1.1, 1).After(0.16)).Room(0.8, 0.25)),

        // The ocean slot
        new(Ploom_BetWin, Event, "the card is guessed", () => (Row("d5 g5 b5 d6", 0.07, note => Bell(note, 0.8, 0.7)) + Chord("g4 d5", note => Pluck(note, 0.8)).After(0.2) * 0.5).Room(0.6, 0.2)),
        new(Ploom_BetLose, Now, "the card is another one", () => Row("b4 a4 e4", 0.13, note => Wood(note, 0.3)) + Glide(300, 120, 0.4).After(0.2) * 0.4),
        new(Ploom_NormalWin, Event, "a line wins", () => (Row("g5 b5 d6", 0.07, note => Bell(note, 0.7, 0.7)) + Shower(9, 0.6, "d6 g6 b6", note => Bell(note, 0.3)).After(0.2) * 0.3).Room(0.5, 0.2)),
        new(Ploom_BigWin, Big, "a big win on the reels", () => (Row("d5 g5 a5 b5", 0.1, note => Brass(note, 0.14)) + Chord("g4 b4 d5 g5", note => Brass(note, 0.9)).After(0.42) * 0.6 + Shower(18, 1.2, "d6 g6 a6 b6", note => Bell(note, 0.4)).After(0.4) * 0.25).Room(1, 0.25)),
        new(Ploom_FreeSpinOrSmallGame, Event, "free spins or shells are won", () => (Row("d5 e5 g5 a5 b5 d6 g6", 0.06, note => Bell(note, 0.9, 0.6)) + Splash(0.4) * 0.5).Room(0.9, 0.3)),
        new(Ploom_JiLeiReward, Big, "five whales: the jackpot", () => ((Voice(196, 294, 0.7, 700) + Voice(294, 220, 0.8, 600).After(0.5)) * 0.7 + Splash(1.2).After(0.7) + Chord("g4 d5 g5 b5", note => Brass(note, 1.4)).After(0.8) * 0.6 + Shower(40, 2.4, "d6 e6 g6 a6 b6 d7", note => Bell(note, 0.4)).After(0.8) * 0.3).Room(1.2, 0.3)),
        new(Ploom_Crab, Now, "a crab sits in the shell", () => Row("g5 g5 d5", 0.09, note => Wood(note, 0.1)) + Glide(260, 110, 0.35).After(0.25) * 0.5),
        new(Ploom_PearlOrNormal, Now, "a shell holds something good", () => Wood("d5", 0.08) + Row("b5 d6", 0.08, note => Bell(note, 0.8, 0.6)).After(0.05)),
        new(Ploom_SpinEnd, Now, "a reel stops", () => Wood("d4", 0.12) + Glide(220, 90, 0.1, 2) * 0.7 + Bell("d5", 0.2, 1.4) * 0.2),
        new(Ploom_Wild, Event, "a ship's wheel is part of the line", () => Row("a4 a4", 0.09, note => Wood(note, 0.08)) + Bell("d6", 1, 1).After(0.15)),

        // The nine-line slot. The sum of the dice: two knocks, two notes that rise with the sum, and a bell if it is the lucky seven.
        .. Enumerable.Range(0, 11).Select(static i => new Effect(Trov_BetResult2 + i, Event, $"the dice show {i + 2}", () => Dice(i + 2))),
        new(Trov_BtnClick, Now, "a button of the slot", () => Wood("a5", 0.07) + Pluck("d6", 0.25) * 0.5),
        new(Trov_BetWin, Event, "the dice are guessed", () => (Row("d5 g5 a5 d6", 0.07, note => Pluck(note, 1)) + Chord("g5 b5 d6", note => Bell(note, 1)).After(0.3) * 0.5 + Cymbal(0.7).After(0.3) * 0.3).Room(0.8, 0.25)),
        new(Trov_BetLose, Now, "the dice fall otherwise", () => Row("a4 g4 d4", 0.15, note => Pluck(note, 0.8)) + Gong("d3", 0.9).After(0.35) * 0.4),
        new(Trov_Trov, Event, "wilds win: a gong and a run", () => (Gong("d4", 1.2) * 0.6 + Row("d5 e5 g5 a5 b5 d6", 0.05, note => Pluck(note, 0.9))).Room(0.9, 0.3)),
        new(Trov_HeroHall, Event, "palaces win: the gate's drums and horns", () => (Row("- -", 0.16, _ => Drum(0.4)) + Chord("g4 d5", note => Horn(note, 0.9)).After(0.3) * 0.6).Room(1, 0.3)),
        new(Trov_HeroBanner, Event, "banners win: cloth in the wind, a short call", () => Rush(500, 1500, 0.4, 0.4).Tremble(14, 0.7) * 0.6 + Row("d5 a5", 0.12, note => Brass(note, 0.18)).After(0.2) * 0.5),
        new(Trov_HeroA, Event, "captains win: a hearty laugh", () => Voice(230, 170, 0.14, 700, 0.05) + Voice(240, 180, 0.14, 760, 0.05).After(0.17) + Voice(260, 150, 0.3, 700, 0.05).After(0.34)),
        new(Trov_HeroB, Event, "divers win: bubbles and a ping", () => Row("d5 g5 b5 d6", 0.07, note => Peep(note, 1.5, 0.07)) + Bell("d6", 0.9, 1).After(0.3) * 0.6),
        new(Trov_HeroC, Event, "pirates win: a cheer", () => Voice(300, 470, 0.25, 1200, 0.05) + Row("g5 b5", 0.09, note => Wood(note, 0.1)).After(0.3)),
        new(Trov_DaDao, Now, "sabres win", () => Rush(1600, 5200, 0.18, 0.7) + Bell("b6", 0.7, 1, 2.76).After(0.12) * 0.5),
        new(Trov_YiQiang, Now, "spears win", () => Rush(900, 3800, 0.2, 0.8) + Wood("d5", 0.16).After(0.18) + Bell("g6", 0.3, 1, 2.76).After(0.18) * 0.3),
        new(Trov_FuTou, Now, "axes win", () => Rush(1400, 500, 0.15, 0.5) + Wood("d4", 0.2).After(0.12) + Glide(180, 70, 0.2, 2).After(0.12)),
        new(Trov_BetShack, Lasting, "dice in the cup, over and over", () => Shower(30, 1.1, "d5 e5 g5 a5", note => Wood(note, 0.06))),
        new(Trov_Main_Shack, Now, "the reels run and stop one after the other", () => Shower(46, 1.5, "g4 a4 b4", note => Wood(note, 0.03)) * 0.5 + ReelStops()),
        new(Trov_GetScroe, Lasting, "the win runs into the purse, over and over", () => Shower(12, 0.6, "d6 g6 a6 b6", note => Bell(note, 0.14))),
        new(Trov_BonusGamex_Shack, Event, "a line is shown; the wheel is announced", () => (Row("g5 b5 d6", 0.06, note => Pluck(note, 0.8)) + Cymbal(0.35) * 0.25).Room(0.5, 0.2)),
        new(Trov_BonusGamex_Start, Now, "the light sets off round the ring", () => Row("d5 d5 e5 g5 a5 b5 d6 d6 d6", 0.14, note => Wood(note, 0.06)) + Rush(300, 1400, 1.4, 0.8) * 0.3),
        new(Trov_BonusGamex_Sustain, Now, "the light runs", () => Row("d6 b5 d6 b5 d6 b5 d6 b5 d6 b5", 0.06, note => Wood(note, 0.04))),
        new(Trov_BonusGamex_SlowDown, Now, "the light slows down", SlowingTicks),
        new(Trov_QuanPing, Big, "the whole window is one picture: fireworks over the palace", () =>
            (Whistle(400, 1500, 0.5) * 0.4 + (Drum(0.8) + Cymbal(1.6) * 0.4 + Chord("g4 d5 g5 b5", note => Brass(note, 1.3)) * 0.6 + Shower(44, 2, "d6 e6 g6 a6 b6 d7", note => Bell(note, 0.35)) * 0.3).After(0.5)).Room(1.2, 0.3)),

        // The gem game: glass and crystal
        new(baoshixialuodange, Often, "a gem drops in; the ball meets a peg", () => Wood("b5", 0.05) + Bell("g6", 0.22, 0.7, 2.76) * 0.35),
        new(baoshixiaochu, Now, "gems or a key burst", () => (Rush(4600, 2400, 0.16, 0.02) * 0.4 + Shower(12, 0.32, "d6 g6 a6 b6 d7", note => Bell(note, 0.4, 0.5, 2.76)) * 0.6).Room(0.6, 0.25)),
        new(combo_normal, Now, "the first group of a round", () => Row("g5 b5 d6", 0.07, note => Pluck(note, 0.9)).Room(0.6, 0.25)),
        new(combo_fast, Now, "a further group of the same round", () => (Row("b5 d6 g6 b6", 0.055, note => Pluck(note, 0.9)) + Bell("d7", 0.6, 0.6).After(0.2) * 0.4).Room(0.6, 0.25)),
        new(goodluck, Event, "many small groups", () => (Row("g5 a5 b5 d6", 0.08, note => Bell(note, 0.8, 0.7)) + Chord("g4 d5", note => Pluck(note, 1)).After(0.3) * 0.5).Room(0.8, 0.25)),
        new(bigwin, Big, "a round won more than its bet", () => (Row("d5 g5 b5", 0.1, note => Brass(note, 0.13)) + Chord("g4 d5 g5 b5", note => Brass(note, 0.8)).After(0.32) * 0.6 + Shower(14, 1, "d6 g6 a6 b6", note => Bell(note, 0.4, 0.5, 2.76)).After(0.3) * 0.3).Room(0.9, 0.25)),
        new(megawin, Big, "a round won many times its bet", () => (Gong("d3", 1.8) * 0.5 + Row("d5 g5 a5 b5 d6", 0.1, note => Brass(note, 0.14)) + Chord("g4 b4 d5 g5 d6", note => Brass(note, 1.2)).After(0.52) * 0.6 + Shower(26, 1.6, "d6 g6 a6 b6 d7", note => Bell(note, 0.4, 0.5, 2.76)).After(0.4) * 0.3).Room(1.2, 0.3)),
        new(yibabaoshisachulai, Now, "the gems of the last round are thrown off", () => Rush(500, 2200, 0.3, 0.4) * 0.5 + Shower(16, 0.5, "d5 g5 a5 b5 d6", note => Wood(note, 0.07)).After(0.1) * 0.6),

        // The runner
        new(SkellanTimeCount, Now, "three seconds are counted down, and off it goes", () => (Row("d5 d5 d5", 1, note => Wood(note, 0.12) + Bell(note, 0.5, 0.8) * 0.5) + (Bell("d6", 0.9, 0.8) + Rush(500, 2400, 0.5, 0.5) * 0.4).After(3)).Room(0.6, 0.2)),
        new(SkellanHitClip, Now, "the bubble meets a stone and bursts", () => Wood("d4", 0.16) + Glide(620, 1700, 0.07).After(0.02) * 0.7 + Splash(0.35) * 0.6),
        new(SkellanDeadClip, Now, "the penguin goes down, bubble by bubble", () => (Row("b5 a5 g5 e5 d5", 0.11, note => Peep(note, 0.8, 0.1)) + Row("d6 b5 g5 d5", 0.16, note => Bell(note, 0.5, 0.6)) * 0.35).After(0.15).Room(0.7, 0.25)),

        // Gifts to other players
        new(m_Gift0, Gift, "a rose", () => Row("g4 b4 d5 g5 b5 d6", 0.09, note => Pluck(note, 1.4)).Room(1, 0.3)),
        new(m_Gift1, Gift, "two glasses clink", () => (Bell("b6", 0.9, 0.5, 2.76) + Bell("d7", 0.9, 0.5, 2.76).After(0.015) + Glide(500, 900, 0.09).After(0.3) * 0.4 + Glide(600, 1100, 0.08).After(0.42) * 0.4).Room(0.6, 0.2)),
        new(m_Gift2, Gift, "a kiss", () => Rush(2500, 1500, 0.12, 0.8) * 0.4 + Glide(500, 1400, 0.06).After(0.11) + Row("g5 b5 d6", 0.09, note => Bell(note, 0.8, 0.4, 2)).After(0.22) * 0.5),
        new(m_Gift3, Gift, "a firework", () => Whistle(500, 1500, 0.6) * 0.2 + (Drum(0.5) * 0.7 + Shower(40, 0.9, "d6 e6 g6 a6 b6", note => Bell(note, 0.12, 2)) * 0.25).After(0.6)),
        new(m_Gift4, Gift, "a bomb", () => Whistle(1300, 500, 0.6) * 0.4 + (Glide(130, 38, 0.9, 2) + Rush(700, 120, 1, 0.02, 1.2)).After(0.6)),
    ];

    /// <summary>The better a hand of cards, the more notes it has: every other point adds one.</summary>
    private static Tone Points(int points)
    {
        // Also times the bell below, so that it stays on the last note when the run becomes faster
        // or slower.
        const double secondsApart = 0.08;
        // Two hands share a step: 1 and 2 points give 1, 3 and 4 give 2, and 9 gives 5, the last
        // index of m_Steps. 11 points would give 6, which is outside the array.
        var lastStep = (points + 1) / 2;
        // The end of a range is exclusive, hence the 1. Even a hand of one point has two notes, d5
        // and e5, and 9 points have all six.
        var notes = string.Join(' ', m_Steps[..(lastStep + 1)]);
        var run = Row(notes, secondsApart, note => Pluck(note, 0.9));

        // Rings together with the last note.
        var startOfLast = secondsApart * lastStep;
        // Repeats the run's last note an instrument higher in shine: for 9 points, d6 at 0.08 * 5
        // = 0.4 seconds.
        var bell = Bell(m_Steps[lastStep], seconds: 0.9, shine: 0.6).After(startOfLast);
        return (run + bell * 0.5).Room(0.7, 0.25);
    }

    /// <summary>
    /// Twelve sounds are made of three calls and four answers. The yellow rabbit is area 6: its
    /// colour is 6 / 4 = 1 and its animal 6 % 4 = 2, so the call is d5 g5 b5 and the answer d5 a5
    /// d6.
    /// </summary>
    private static Tone WheelArea(string call, string answer)
    {
        // The three notes start at 0, 0.11 and 0.22 seconds. The last is given 0.14 seconds and so
        // ends at about 0.36, before the answer begins.
        var colour = Row(call, 0.11, note => Brass(note, 0.14));
        // The start is fixed and doesn't follow the length of the call: a fourth note in a call
        // would last from 0.33 to 0.47 seconds and run into this chord.
        var animal = Chord(answer, note => Bell(note, 1.3, 0.6)).After(0.4);
        return (colour * 0.6 + animal * 0.6).Room(1, 0.3);
    }

    /// <summary>
    /// Accepts 2 to 12. The table calls it with i + 2 for i from 0 to 10, and counts the slots up
    /// from Trov_BetResult2, so their enum values have to be consecutive. The knocks start at 0 and
    /// 0.07 seconds, the notes at 0.16 and 0.29, and the end at 0.42 or 0.45.
    /// </summary>
    private static Tone Dice(int sum)
    {
        var knocks = Row("a4 a4", 0.07, note => Wood(note, 0.08));

        // From one sum to the next, either the first note or the second is a step higher.
        var first = m_Steps[(sum - 2) / 2];
        // Both indices add up to sum - 2, so each sum has its own pair: 2 gives 0 and 0, 3 gives 0
        // and 1, 7 gives 2 and 3 (g5 a5), and 12 gives 5 and 5. For 13, this index would be 6,
        // outside the array.
        var second = m_Steps[(sum - 1) / 2];
        // An even sum repeats one note instead of rising, since both indices are equal. Its pitch
        // still tells it from its neighbours.
        var rise = Row($"{first} {second}", 0.13, note => Pluck(note, 1)).After(0.16);
        return (knocks + rise + DiceEnd(sum)).Room(0.5, 0.2);
    }

    /// <summary>
    /// Both starts count from the beginning of the whole effect, not from the last note. They have
    /// to stay behind the second note of the rise, which starts at 0.16 + 0.13 = 0.29 seconds.
    /// </summary>
    private static Tone DiceEnd(int sum)
    {
        // The lucky seven ends with a bell.
        if (sum == 7)
            return Chord("d6 g6", note => Bell(note, 0.9)).After(0.45);

        // The ten other sums share this knock, so their pairs of notes alone tell them apart.
        return Wood("d5", 0.1).After(0.42);
    }

    /// <summary>
    /// Lies over the rattle in the recipe of Trov_Main_Shack. The reels stop at 1.1, 1.4, 1.7, 2.0
    /// and 2.3 seconds, counted from the beginning of that effect.
    /// </summary>
    private static Tone ReelStops()
    {
        // The column is also an index into m_Steps, so the five stops rise from d5 to b5. A sixth
        // column would still find a note, a seventh would not.
        var stops = Enumerable.Range(0, 5).Select(Stop);
        return Together(stops);

        static Tone Stop(int column)
        {
            // The knock is the same for each reel, and the quieter plucked note goes up one step
            // per column.
            var stop = Wood("d4", 0.14) + Pluck(m_Steps[column], 0.4) * 0.5;
            var start = 1.1 + 0.3 * column;
            // Moves the sum, so that knock and note of a reel stay together.
            return stop.After(start);
        }
    }

    /// <summary>
    /// The table passes this method itself as the recipe, so it must take no parameters and return
    /// a Tone. The nine ticks start at 0, 0.062, 0.148, 0.258 and so on up to 1.168 seconds. Each
    /// pause is 0.024 seconds longer than the one before, and the last is 0.23.
    /// </summary>
    private static Tone SlowingTicks()
    {
        // Numbers 0 to 8 need five of the six notes. Twelve ticks would be the most: number 12
        // would ask for the seventh note from the end.
        var ticks = Enumerable.Range(0, 9).Select(Tick);
        // The pauses differ, so each tick brings its own start. Row takes one distance for a whole
        // sequence.
        return Together(ticks);

        static Tone Tick(int number)
        {
            // The pauses become longer, and every other tick is lower than the one before.
            var start = 0.012 * number * number + 0.05 * number;
            // Counts from the end, where ^1 is the last element, hence the 1. Integer division
            // gives a note to two ticks in a row: 0 and 1 have d6, 2 and 3 have b5, and 8 alone
            // has e5.
            var note = m_Steps[^(1 + number / 2)];
            return Wood(note, 0.07).After(start);
        }
    }

    /// <summary>
    /// A falling rush over a low tone at half level, which lasts 60% of the time: 0.18 seconds in a
    /// splash of 0.3. Both parts scale with the length, so the splash of a small catch and that of
    /// a boss have the same proportions.
    /// </summary>
    private static Tone Splash(double seconds) =>
        Rush(1500, 450, seconds, peak: 0.08, width: 1) + Glide(190, 90, seconds * 0.6, haste: 2) * 0.5;

    /// <param name="rise">How much higher the note is at its end, as a factor.</param>
    private static Tone Peep(string note, double rise, double seconds) =>
        Glide(Hertz(note), Hertz(note) * rise, seconds);

    /// <summary>
    /// Takes no note. Recipes with several beats still use Row, with dashes in place of notes and a
    /// lambda that ignores them: three dashes at 0.13 give beats at 0, 0.13 and 0.26 seconds. The
    /// tone falls from 150 to 62 hertz, and the rush covers just the first 40% of it, as the
    /// stroke.
    /// </summary>
    private static Tone Drum(double seconds) =>
        Glide(150, 62, seconds, haste: 3) + Rush(420, 180, seconds * 0.4, peak: 0.03, width: 1.2) * 0.4;

    /// <summary>
    /// A high, wide rush with a faint bell of the same length. The bell's note is fixed at b5, one
    /// of the notes that tuned effects may use, so a cymbal fits into their recipes without a note
    /// of its own.
    /// </summary>
    private static Tone Cymbal(double seconds) =>
        Rush(5200, 4200, seconds, peak: 0.01, width: 1.4) * 0.5 + Bell("b5", seconds, shine: 3, ratio: 1.41) * 0.12;

    /// <summary>
    /// Unlike Drum and Cymbal, it takes its note from the recipe and so can be the bass of a chord,
    /// such as d3 below d4 a4 d5 for the dragon king.
    /// </summary>
    private static Tone Gong(string note, double seconds)
    {
        // They follow the stroke by 0.02 seconds and last 70% of the time. In a gong of 2.4
        // seconds they end at 0.02 + 1.68 = 1.7 seconds, and the body rings on alone.
        var overtones = Bell(note, seconds * 0.7, shine: 1.5, ratio: 2.76).After(0.02);
        return Bell(note, seconds, shine: 2, ratio: 1.41) + overtones * 0.4;
    }

    /// <summary>
    /// Begins 1.5% too low and slides up to the true pitch, as a blown note does: d4, about 294
    /// hertz, begins at about 289. Since the slide ends on the exact note, chords of horns end in
    /// tune.
    /// </summary>
    private static Tone Horn(string note, double seconds) =>
        Voice(Hertz(note) * 0.985, Hertz(note), seconds, mouth: 480, quiver: 0.004).Soft(1800);

    /// <summary>
    /// Built like Horn, but it begins just 1% too low, and its mouth and its value for Soft are
    /// higher: 1300 and 3600 instead of 480 and 1800.
    /// </summary>
    private static Tone Brass(string note, double seconds) =>
        Voice(Hertz(note) * 0.99, Hertz(note), seconds, mouth: 1300, quiver: 0.004).Soft(3600);

    /// <summary>
    /// Peaks very early. The lightning recipe starts its long, low rush 0.05 seconds later, so that
    /// the crack is heard before the thunder.
    /// </summary>
    private static Tone Crack(double seconds) => Rush(3200, 500, seconds, peak: 0.02, width: 1.3);

    /// <summary>A laser: two tones that fall side by side, and a hiss.</summary>
    private static Tone Beam(double hertz)
    {
        // Falls by a factor of 3, an octave and a fifth, and ends on the given pitch: from 1320 to
        // 440 hertz for the shell and coral cannons. The recipes pass about a4, g4, b4 and d4,
        // which are among the shared notes.
        var low = Glide(hertz * 3, hertz, 0.9, haste: 3);
        // Starts almost in unison with the low tone and ends a fifth above it. For 440, it starts
        // at 1328.8 against 1320 hertz, which beats about nine times a second, and ends at 660.
        // The factors multiply the pitch, so these intervals are the same for each cannon.
        var high = Glide(hertz * 3.02, hertz * 1.5, 0.9, haste: 3);
        // 0.1 seconds shorter than the tones, so that the laser ends on its pitch and not on the
        // hiss.
        var hiss = Rush(1900, 600, 0.8, peak: 0.1);
        // Soft comes before Room, so the room gets the softened sum. What a recipe applies to the
        // result, such as the eel cannon's Tremble, also affects the room's part.
        return (low + high * 0.5 + hiss * 0.4).Soft(4200).Room(0.7, 0.2);
    }
}
