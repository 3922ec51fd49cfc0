namespace Vandrix;

/// <summary>What a hero can play in the lounge: but for the taunt, the skill state of its animator.</summary>
public enum ELobbyMotion
{
    Taunt = 0,
    FrontAttack00 = 10,
    FrontAttack01 = 20,
    AreaAttack = 30,
    LongAttack = 40,
}
