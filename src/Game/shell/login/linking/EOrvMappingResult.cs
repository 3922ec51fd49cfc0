namespace Vandrix;

/// <summary>How the linking of an account ended.</summary>
public enum EOrvMappingResult { NONE, SUCCESS, CANCELED, ERROR, ALREADY_MAPPED }
