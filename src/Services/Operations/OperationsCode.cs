namespace Lanternwood.Services;

public enum OperationsCode { Success, WrongSign = 10001, BadRequest, UnknownUser, UnknownGiftCode = 10130, Expired, OtherChannel, AlreadyClaimed }
