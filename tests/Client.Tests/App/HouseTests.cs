using System.Text.RegularExpressions;
using Mono.Cecil;

namespace Dorvane.Client.Tests.App;

public partial class HouseTests
{
    /// <summary>The folders of the client in their order: each may only call those before it.</summary>
    private static readonly string[] m_Folders =
    [
        "Core", "Net", "Resources", "Config", "Windows", "Platform", "Player", "LogOn", "Shop", "Social", "Contest",
        "Lobby", "Scene", "Games", "App",
    ];

    /// <summary>
    /// Checks the compiled code, including async methods and lambdas. Constants and nameof leave no trace in it.
    /// </summary>
    [Fact]
    public void Each_folder_calls_only_those_before_it()
    {
        using var client = AssemblyDefinition.ReadAssembly(typeof(RunningClient).Assembly.Location);
        var types = client.MainModule.Types.Where(static type => OurTypes().IsMatch(type.FullName)).ToArray();
        Assert.Empty(types.Select(static type => Folder(type.FullName)).Except(m_Folders));

        var wrong = new List<string>();
        foreach (var type in types)
        {
            var folder = Array.IndexOf(m_Folders, Folder(type.FullName));
            var matches = Members(type).SelectMany(static member => OurTypes().Matches(member));
            foreach (var called in matches.Select(static match => match.Value).Distinct())
                if (folder < Array.IndexOf(m_Folders, Folder(called)))
                    wrong.Add($"{type.FullName} -> {called}");
        }
        Assert.Equal("", string.Join('\n', wrong));
    }

    private static string Folder(string type) => type.Split('.')[2];

    /// <summary>
    /// Full names of a type's base, interfaces, fields and methods, and of all members that its code uses. A member's
    /// full name includes the types in its signature.
    /// </summary>
    private static IEnumerable<string> Members(TypeDefinition type) =>
        [
            $"{type.BaseType}",
            .. type.Interfaces.Select(static known => known.InterfaceType.FullName),
            .. type.Fields.Select(static field => field.FullName),
            .. type.Methods.Select(static method => method.FullName),
            .. type
                .Methods.Where(static method => method.HasBody)
                .SelectMany(static method => method.Body.Instructions)
                .Select(static step => step.Operand)
                .OfType<MemberReference>()
                .Distinct()
                .Select(static member => member.FullName),
            .. type.NestedTypes.SelectMany(Members),
        ];

    [GeneratedRegex(@"\bDorvane\.Client\.\w+\.[\w.]+")]
    private static partial Regex OurTypes();
}
