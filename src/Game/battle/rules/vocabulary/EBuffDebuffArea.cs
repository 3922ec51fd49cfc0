namespace Vandrix;

/// <summary>What a lasting effect is bound to. The protocol has the same numbers.</summary>
public enum EBuffDebuffArea { None = 0, Personal = 1, PersonalPermanent = 2, Land = 3, Obj = 4 }
