namespace Vandrix;

/// <summary>Who plays a hero: this client's player, another client, or this client's computer.</summary>
public enum EUserType { None = 0, Owner = 1, Other = 2, Cpu = 3 }
