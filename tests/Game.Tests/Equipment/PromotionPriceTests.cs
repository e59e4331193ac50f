namespace Lanternwood.Game.Tests;

public sealed class PromotionPriceTests {
    [Theory]
    [InlineData("500||300", 500, 300)]
    [InlineData(null, 400, 400)]
    [InlineData("1|2|3", 400, 400)]
    [InlineData("500|-300", 400, 400)]
    [InlineData("500|0", 400, 400)]
    [InlineData("many|300", 400, 400)]
    public void Only_two_positive_numbers_are_a_price(string? text, int normal, int promotion) => Assert.Equal(new(normal, promotion), PromotionPrice.Parse(text));
}
