namespace Vandrix;

/// <summary>How far a picture's load has come.</summary>
public enum ELoadState { None, Loading, Complete, Failed }
