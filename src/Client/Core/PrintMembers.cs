using System.Reflection;
using System.Text;

namespace Dorvane.Client.Core;

/// <summary>
/// Logs an object's fields and properties. Instead of a value marked with <see cref="SecretAttribute"/>, it logs "***".
/// </summary>
public static class PrintMembers
{
    public static void Print(Type printtype, object obj)
    {
        var line = new StringBuilder($"PrintMembers:  {printtype.Name}----- ");
        foreach (var member in printtype.GetMembers())
        {
            if (member is not (FieldInfo or PropertyInfo))
                continue;

            var isSecret = member.IsDefined(typeof(SecretAttribute));
            var value = isSecret ? "***" : ValueOf(member, obj);
            line.Append($"{member.Name} = {value ?? "null"}\t");
        }

        LogMgr.Log(line.ToString());
    }

    private static object? ValueOf(MemberInfo member, object obj) =>
        member is FieldInfo field ? field.GetValue(obj) : ((PropertyInfo)member).GetValue(obj);
}
