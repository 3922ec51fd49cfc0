namespace Vandrix;

/// <summary>Where the linking of an account was started.</summary>
public enum EIdpMappingContext { None, FirstLogin, Option, FirstLoginTakeover }
