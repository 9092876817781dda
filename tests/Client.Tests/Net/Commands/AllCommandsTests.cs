/*
 * Checks the wire format of all registered commands against sizes counted by hand. For each row of
 * the table, the test builds two records by reflection: a bare one, whose encoded length must
 * equal the row's size and which must be refused when cut short, and a whole one with its variable
 * fields, which must come back equal. Filled sets the fields of a record and Value makes what goes
 * into them; they call each other, so nested records and arrays are filled as well. One seeded
 * Random passes through all calls, so the values depend on the order of rows and fields.
 */
using System.Reflection;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Headless;
using TypeInfo = Dorvane.Client.Net.Commands.TypeInfo;

namespace Dorvane.Client.Tests.Net.Commands;

public class AllCommandsTests
{
    // The ID of each command and its size in bytes, with the header but without fields of variable length.
    private static readonly (int Id, int Size)[] m_Sizes =
    [
        (0x0000, 4),
        (0x0101, 209), (0x0102, 213), (0x0105, 29), (0x0106, 135), (0x0107, 4), (0x0108, 362), (0x010C, 20), (0x010D, 4),
        (0x010E, 17), (0x010F, 4), (0x0110, 28), (0x0111, 17), (0x0112, 82), (0x0113, 5), (0x0114, 12), (0x0117, 147),
        (0x0118, 83), (0x0119, 12), (0x011A, 12), (0x011E, 140), (0x0121, 5), (0x0132, 12), (0x0135, 13), (0x0136, 143),
        (0x0139, 10), (0x013A, 82), (0x0146, 147), (0x0150, 140), (0x0153, 5), (0x0154, 132), (0x0157, 5), (0x0158, 5),
        (0x015A, 12), (0x015B, 717), (0x015C, 37), (0x015D, 25), (0x015E, 17), (0x015F, 17), (0x0160, 21), (0x0161, 21),
        (0x0162, 217), (0x0164, 139), (0x0165, 140), (0x0166, 5), (0x0167, 140), (0x0168, 5), (0x0169, 140), (0x016A, 5),
        (0x016B, 92), (0x016C, 89), (0x016D, 74),
        (0x0201, 5), (0x0202, 14), (0x0203, 4), (0x0204, 131), (0x0205, 8), (0x0206, 5), (0x020A, 10), (0x020B, 9),
        (0x020C, 42), (0x020D, 12), (0x020E, 12), (0x0210, 9), (0x0211, 12), (0x0212, 40), (0x0213, 42), (0x0214, 9),
        (0x0215, 9), (0x021E, 131), (0x021F, 5),
        (0x0301, 4), (0x0302, 48), (0x0303, 48), (0x0304, 59), (0x0305, 15), (0x0306, 48), (0x0307, 9), (0x0308, 5),
        (0x0309, 9), (0x030A, 4), (0x030B, 17), (0x030C, 10), (0x030D, 17), (0x030E, 60), (0x030F, 5), (0x0310, 6),
        (0x0311, 6), (0x0312, 5), (0x0313, 7), (0x0314, 6), (0x0315, 27), (0x0316, 25), (0x0317, 4), (0x0318, 4),
        (0x0319, 6), (0x031A, 6), (0x031B, 4), (0x031C, 13), (0x031D, 4), (0x031E, 13), (0x031F, 4), (0x0320, 13),
        (0x0321, 6), (0x0322, 16), (0x0323, 4), (0x0324, 13), (0x0326, 5), (0x0327, 17), (0x0328, 6), (0x0329, 5),
        (0x032A, 8), (0x032B, 5), (0x032C, 9), (0x032D, 13), (0x032E, 7), (0x032F, 6), (0x0330, 6), (0x0331, 5),
        (0x0332, 9), (0x0335, 5), (0x0337, 6), (0x0338, 4), (0x0339, 5), (0x033A, 4), (0x033C, 4), (0x033E, 8),
        (0x0601, 4), (0x0602, 7), (0x0604, 24), (0x0605, 8), (0x0606, 12), (0x0607, 16), (0x0608, 17), (0x0609, 21),
        (0x060A, 21), (0x060B, 55), (0x060E, 13),
        (0x0701, 4), (0x0702, 7), (0x0704, 9), (0x0705, 129), (0x0706, 8), (0x0707, 9), (0x0709, 10), (0x0714, 9),
        (0x071E, 10), (0x071F, 12), (0x0720, 42), (0x0721, 9), (0x0722, 9), (0x0723, 12), (0x0724, 40), (0x0725, 42),
        (0x072A, 9), (0x072C, 9),
        (0x0801, 4), (0x0802, 7), (0x0803, 7), (0x0808, 8), (0x0809, 9), (0x080A, 8), (0x080B, 9), (0x080D, 8),
        (0x080E, 325), (0x080F, 283), (0x0810, 8), (0x0813, 61), (0x0814, 19), (0x0817, 266), (0x081C, 9),
        (0x0901, 8), (0x0902, 6), (0x0903, 5), (0x0904, 39), (0x0905, 8), (0x0906, 8), (0x0907, 12), (0x0908, 8),
        (0x0909, 5), (0x090A, 8), (0x090B, 36), (0x090C, 5), (0x090D, 5), (0x090E, 6), (0x090F, 6), (0x0910, 6),
        (0x0928, 5), (0x0929, 38), (0x092A, 8), (0x0931, 11), (0x0934, 8), (0x0935, 12), (0x0936, 4), (0x0937, 358),
        (0x0938, 8), (0x0939, 5), (0x093A, 5), (0x093C, 4), (0x093E, 8), (0x093F, 8), (0x0940, 4), (0x0941, 9),
        (0x0942, 9), (0x0943, 13), (0x0944, 37), (0x0945, 5), (0x0946, 4), (0x0947, 5), (0x0948, 5), (0x094B, 9),
        (0x094C, 4), (0x094F, 8), (0x0950, 4), (0x0951, 28), (0x0952, 5), (0x0953, 5), (0x0954, 5), (0x0955, 4),
        (0x0956, 10), (0x095B, 12),
        (0x0A01, 40), (0x0A02, 8), (0x0A03, 8), (0x0A0A, 9), (0x0A0C, 127),
        (0x0B04, 4), (0x0B05, 10), (0x0B06, 5), (0x0B07, 11),
        (0x0C01, 4), (0x0C02, 7), (0x0C05, 5), (0x0C06, 5), (0x0C07, 5), (0x0C09, 5), (0x0C0A, 9), (0x0C0C, 5),
        (0x0C0D, 4), (0x0C0E, 5), (0x0C0F, 8), (0x0C10, 12),
        (0x0D01, 4), (0x0D02, 7), (0x0D05, 5), (0x0D06, 5), (0x0D07, 5), (0x0D09, 5), (0x0D0A, 9), (0x0D0B, 5),
        (0x0D0C, 5),
        (0x0E01, 4), (0x0E02, 7), (0x0E04, 5), (0x0E05, 5), (0x0E06, 5),
        (0x0F01, 5), (0x0F06, 5), (0x0F07, 5), (0x0F08, 5), (0x0F0B, 26), (0x0F0C, 4), (0x0F0F, 4), (0x0F11, 8),
        (0x0F13, 16), (0x0F15, 17), (0x0F20, 4), (0x0F21, 7), (0x0F26, 7), (0x0F28, 5), (0x0F2B, 10), (0x0F2C, 17),
        (0x0F2D, 26), (0x0F31, 221),
        (0x1001, 5), (0x1004, 5), (0x1005, 4), (0x1009, 7),
        (0x1102, 13), (0x1103, 5), (0x1104, 6), (0x1105, 9), (0x1106, 5), (0x1107, 4),
        (0x1201, 13), (0x1205, 13), (0x1206, 17),
        (0x1301, 10), (0x1302, 5), (0x1303, 8), (0x1304, 42), (0x1305, 8), (0x1306, 8), (0x1307, 9), (0x1308, 142),
        (0x1309, 9), (0x130A, 10), (0x130B, 8), (0x130C, 160), (0x130D, 172), (0x130E, 173), (0x130F, 136), (0x1310, 137),
        (0x1311, 8), (0x1312, 136), (0x1313, 9), (0x1314, 10), (0x1315, 8), (0x1316, 138), (0x1317, 8), (0x1318, 208),
        (0x1319, 208), (0x131A, 209),
        (0x1401, 4), (0x1402, 490), (0x1404, 26), (0x1406, 12), (0x1408, 134), (0x140C, 42), (0x140F, 26), (0x1410, 26),
        (0x1411, 12), (0x1412, 12), (0x1413, 262), (0x1414, 262),
        (0x1501, 4), (0x1502, 7), (0x1506, 9), (0x1507, 5), (0x1509, 5), (0x150A, 13), (0x150B, 5), (0x150C, 5),
        (0x1601, 4), (0x1602, 7), (0x1609, 8), (0x160A, 8), (0x160B, 4), (0x160C, 7), (0x160D, 4), (0x160E, 7),
        (0x1610, 7), (0x1611, 8), (0x1616, 9), (0x1617, 51),
        (0x1801, 5), (0x1802, 10),
        (0x1A01, 4), (0x1A02, 140),
        (0x1B02, 6),
        (0x1C01, 8),
        (0x1D03, 17), (0x1D04, 17), (0x1D07, 38), (0x1D0B, 91),
        (0x1E01, 9), (0x1E02, 9), (0x1E03, 13), (0x1E04, 9), (0x1E05, 8), (0x1E06, 12),
        (0x1F06, 4), (0x1F07, 7), (0x1F09, 28),
        (0x2001, 64), (0x2004, 65), (0x200B, 12), (0x200E, 13), (0x200F, 20), (0x2012, 14), (0x2017, 5), (0x201F, 134),
        (0x2023, 135), (0x202B, 5), (0x2035, 302),
        (0x2101, 8),
        (0x2201, 38), (0x2202, 6),
        (0x2301, 5), (0x2302, 8), (0x2303, 9), (0x2304, 9), (0x2305, 8), (0x2306, 11), (0x2307, 8), (0x2308, 12),
        (0x2309, 9), (0x230A, 13), (0x230B, 9), (0x230C, 35),
        (0x2401, 111), (0x2402, 8), (0x2403, 8),
        (0x2601, 4), (0x2604, 1083), (0x2605, 4), (0x2607, 9), (0x260A, 10), (0x260B, 4), (0x260E, 480), (0x2610, 4),
        (0x2612, 64), (0x2614, 4), (0x2616, 36), (0x2618, 288), (0x2619, 4), (0x261C, 9), (0x261D, 4), (0x2620, 5),
        (0x2621, 4), (0x2624, 5), (0x2625, 4), (0x2628, 5), (0x262A, 12), (0x262C, 4), (0x262D, 5), (0x2630, 65),
        (0x2631, 8), (0x2634, 9), (0x2636, 63), (0x2637, 8), (0x263A, 366), (0x263C, 10), (0x263E, 4), (0x2640, 12),
        (0x2701, 4), (0x2702, 7), (0x2703, 8), (0x2704, 11), (0x2705, 86), (0x2708, 86),
        (0x2801, 4), (0x2802, 7), (0x2803, 167), (0x2806, 169), (0x2807, 167), (0x2808, 9), (0x280B, 168), (0x280E, 8),
        (0x2901, 4), (0x2904, 1150), (0x2905, 4), (0x2907, 9), (0x290A, 10), (0x290B, 4), (0x290E, 480), (0x2910, 4),
        (0x2912, 64), (0x2914, 40), (0x2916, 100), (0x2918, 259), (0x2919, 4), (0x291C, 9), (0x291D, 4), (0x2920, 5),
        (0x2921, 4), (0x2924, 5), (0x2925, 4), (0x2928, 5), (0x292A, 12), (0x292C, 4), (0x292D, 5), (0x2930, 65),
        (0x2931, 4), (0x2934, 9), (0x2936, 63), (0x2937, 8), (0x293A, 366), (0x293C, 10), (0x293E, 4), (0x2940, 12),
        (0x2941, 52), (0x2944, 53),
        (0x2A01, 4), (0x2A04, 877), (0x2A05, 4), (0x2A07, 9), (0x2A0A, 10), (0x2A0B, 4), (0x2A0E, 384), (0x2A10, 4),
        (0x2A12, 52), (0x2A14, 12), (0x2A16, 68), (0x2A18, 218), (0x2A19, 4), (0x2A1C, 9), (0x2A1D, 4), (0x2A20, 5),
        (0x2A21, 4), (0x2A24, 5), (0x2A25, 4), (0x2A28, 5), (0x2A2A, 12), (0x2A2C, 4), (0x2A2D, 5), (0x2A30, 53),
        (0x2A31, 4), (0x2A34, 9), (0x2A36, 51), (0x2A37, 8), (0x2A3A, 294), (0x2A3C, 10), (0x2A3E, 4), (0x2A40, 12),
        (0x2A41, 36), (0x2A44, 37),
        (0x2C01, 4), (0x2C04, 10), (0x2C05, 5), (0x2C07, 9), (0x2C0A, 10), (0x2C0D, 190), (0x2C0E, 8), (0x2C42, 21),
        (0x2C48, 16),
        (0x2D01, 4), (0x2D04, 6), (0x2D05, 4), (0x2D07, 13), (0x2D0A, 38), (0x2D0B, 6), (0x2D0C, 9), (0x2D0F, 15),
        (0x2D10, 8), (0x2D13, 24), (0x2D15, 93), (0x2D16, 8), (0x2D19, 616), (0x2D1A, 6),
        (0x2E01, 8), (0x2E02, 17), (0x2E03, 8), (0x2E05, 13), (0x2E06, 56), (0x2E07, 14), (0x2E08, 25), (0x2E09, 9),
        (0x2E0A, 24), (0x2E0B, 12), (0x2E0C, 13),
        (0x2F01, 8), (0x2F02, 17), (0x2F03, 8), (0x2F05, 8), (0x2F06, 20), (0x2F07, 86), (0x2F08, 13),
        (0x6400, 12), (0x6401, 5), (0x6402, 8), (0x6403, 5), (0x6404, 13), (0x6405, 8), (0x6406, 12), (0x6407, 5),
        (0x6408, 8), (0x6409, 14), (0x640A, 8), (0x640B, 12),
        (0x6500, 12), (0x6501, 75), (0x6502, 17), (0x6503, 36), (0x6504, 12), (0x6505, 36), (0x6506, 12), (0x6507, 40),
        (0x6508, 12), (0x6509, 40), (0x650A, 16), (0x650B, 680),
        (0x6600, 8), (0x6601, 56), (0x6602, 8), (0x6603, 20),
        (0x6700, 9), (0x6701, 26),
        (0x6800, 8), (0x6801, 28), (0x6802, 8), (0x6803, 9),
    ];

    [Fact]
    public void Every_command_has_its_size_comes_back_as_it_was_and_is_refused_when_cut()
    {
        using var client = new RunningClient(new HeadlessHost());
        // The mapping has to be set up before it is asked for registered commands and their types
        // below.
        Assert.True(NetCmdMapping.GlobalInit());
        // Finds registered commands that have no row, so a new command can't slip past the loop
        // below, which walks only the table. If 0x0103 were registered, for example, it would be
        // reported here, as the table has no such row.
        var uncounted = Enum.GetValues<NetCmdType>().Where(static id => NetCmdMapping.IsRegisterCmd(id) && !Array.Exists(m_Sizes, known => known.Id == (int)id));
        Assert.True(!uncounted.Any(), $"Count the bytes of {string.Join(" and ", uncounted)} by hand, four for the header among them, and add their rows to m_Sizes.");

        // The fixed seed gives the same values on each run, so a failure can be repeated. A new
        // row or field changes the values of all that follow it.
        var random = new Random(1);
        foreach (var (id, size) in m_Sizes)
        {
            var type = NetCmdMapping.GetTypeInfo((NetCmdType)id)!;
            // Without the tail, variable fields keep what the constructor gave them, so the length
            // doesn't depend on chance and can be compared with the table.
            var bare = (NetCmdBase)Filled(type.StructType, random, tail: false);
            var bytes = Wire.Bytes(type.CmdType, bare);
            Assert.True(size == bytes.Length, $"{type.CmdType} has {bytes.Length} bytes instead of {size}.");
            // Tries each shorter length: for a size of 5, these are 0 to 4. The array itself stays
            // complete and only the length passed is smaller, so the decoder has to go by that
            // length and not by the end of the array.
            for (var length = 0; length < size; length++)
                Assert.Null(NetCmdHelper.ByteToCmd(bytes, 0, length));

            var whole = (NetCmdBase)Filled(type.StructType, random, tail: true);
            // Three foreign bytes in front make the command start at index 3. A decoder that
            // ignored its offset would read them as the header.
            bytes = [1, 2, 3, .. Wire.Bytes(type.CmdType, whole)];
            // The record that was read carries its size from the header, so the expected one needs
            // it too, without the three bytes in front: 8 bytes in the array make a size of 5.
            whole.CmdSize = (ushort)(bytes.Length - 3);
            // Compares the two objects member by member, as they are different instances. Being
            // strict, it also fails if the record read has members that the expected one lacks.
            Assert.Equivalent(whole, NetCmdHelper.ByteToCmd(bytes, 3, bytes.Length - 3), strict: true);
        }
    }

    private static object Filled(Type type, Random random, bool tail)
    {
        // The record is kept as an object, so that SetValue also works for a struct: it changes
        // the boxed value, which is then returned.
        var record = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
        {
            // Each public field needs this attribute. A field without one stops the test here with
            // a null reference, which also catches a forgotten attribute in a new command.
            var place = field.GetCustomAttribute<TypeInfo>()!;
            // A variable field gets 1 to 4 elements, since the upper bound is exclusive, and is
            // never empty. The number is drawn even if the field is then left out.
            var count = place.VarType ? random.Next(1, 5) : place.Count;
            if (!place.VarType || tail)
                field.SetValue(record, Value(field.FieldType, count, random, tail));
        }
        return record;
    }

    /// <summary>
    /// The count matters only for strings and arrays; the other types ignore it. The tail is passed
    /// on, so that records nested in a bare command also leave out their variable fields.
    /// </summary>
    private static object Value(Type type, int count, Random random, bool tail)
    {
        // bool and char have to be handled before the general case for primitive types: bool has
        // no MaxValue, and a double can't be converted to char.
        if (type == typeof(bool))
            return random.Next(2) == 1;
        // Zero is never drawn, so no string contains a zero character. Lone surrogates can occur,
        // so each UTF-16 unit has to come back unchanged.
        if (type == typeof(char))
            return (char)random.Next(1, char.MaxValue + 1);
        // A count of 4 gives 1 to 4 characters, so text shorter than its field is tried too, and a
        // command's size mustn't depend on it. A count of 0, as for strings in an array, gives one
        // character.
        if (type == typeof(string))
            return new string([.. Enumerable.Range(0, random.Next(1, count + 1)).Select(_ => (char)Value(typeof(char), 0, random, tail))]);
        // Gives values from 0 up to the type's maximum, never negative ones. For a byte, a draw of
        // 0.5 makes 127.5, which is rounded to 128. NextDouble stays below 1, so the conversion
        // doesn't overflow even for long.
        if (type.IsPrimitive)
            return Convert.ChangeType(Convert.ToDouble(type.GetField("MaxValue")!.GetValue(null)) * random.NextDouble(), type);
        // What is neither primitive, string nor array is taken for a nested record with attributes
        // of its own.
        if (!type.IsArray)
            return Filled(type, random, tail);

        // The count belongs to the array and not to its elements, which is why they are made with
        // a count of 0.
        var array = Array.CreateInstance(type.GetElementType()!, count);
        for (var i = 0; i < count; i++)
            array.SetValue(Value(type.GetElementType()!, 0, random, tail), i);
        return array;
    }
}
