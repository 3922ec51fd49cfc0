namespace Vandrix.ContentTool;

/// <summary>A table of the game as its classes describe it.</summary>
/// <param name="Component">the name of the component through which the game reads it</param>
/// <param name="Name">of its source in content/tables, which its asset is called after</param>
/// <param name="HasManyAssets">its sources only begin with the name</param>
internal sealed record TableClass(string Component, string Name, Type List, Type Record, bool HasManyAssets)
{
    private const string Prefix = "MasterData/vdx_Param_";

    public static IReadOnlyList<TableClass> All { get; } = [.. typeof(MasterList).Assembly.GetTypes()
        .Select(Of)
        .OfType<TableClass>()
        .OrderBy(static table => table.Name, StringComparer.Ordinal)];

    public static string AssetOf(string source) => Prefix + source;

    public static TableClass? For(string source, IReadOnlyList<TableClass> all) =>
        all.FirstOrDefault(table => table.Name == source)
            ?? all.Where(table => table.HasManyAssets && source.StartsWith(table.Name, StringComparison.Ordinal))
                .MaxBy(static table => table.Name.Length);

    private static TableClass? Of(Type type)
    {
        Type? table = Bases(type).FirstOrDefault(static t => t.IsGenericType && t.GetGenericTypeDefinition() == typeof(MasterTable<,>));
        if (table is null || type.IsAbstract) return null;
        Type list = table.GetGenericArguments()[1];
        Type record = Bases(list)
            .First(static t => t.IsGenericType && t.GetGenericTypeDefinition() == typeof(MasterList<>))
            .GetGenericArguments()[0];
        string asset = (string)type.GetProperty("MasterDataName")!.GetValue(Activator.CreateInstance(type))!;
        return new TableClass(type.Name, asset[Prefix.Length..], list, record, type.IsDefined(typeof(ManyAssetsAttribute), false));
    }

    private static IEnumerable<Type> Bases(Type type)
    {
        for (Type? t = type; t is not null; t = t.BaseType) yield return t;
    }
}
