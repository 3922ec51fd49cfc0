namespace Vandrix;

/// <summary>The guild sign that each hero has on the ground, by user id.</summary>
public sealed class KyBattleSkillRoleSymboManager
{
    private readonly Dictionary<int, KyBattleSkillRoleSymbol> instancedSymbolList = [];

    public int SymbolCount => instancedSymbolList.Count;

    public void Add(int userId, KyBattleSkillRoleSymbol symbol) => instancedSymbolList.TryAdd(userId, symbol);
    public void Remove(int userId) => instancedSymbolList.Remove(userId);
    public bool ContainsKey(int userId) => instancedSymbolList.ContainsKey(userId);
    public KyBattleSkillRoleSymbol? GetEffect(int userId) => instancedSymbolList.GetValueOrDefault(userId);

    public void UpdateReference(int userId, KyBattleSkillRoleSymbol symbol)
    {
        if (ContainsKey(userId)) instancedSymbolList[userId] = symbol;
    }
}
