namespace Lanternwood.Services;

public enum PublisherCode { Success = 200, BadRequest = 4001, WrongSign = 4002, UnknownToken = 4003, UnknownGame = 4004 }
