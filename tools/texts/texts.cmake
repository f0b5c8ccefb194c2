function(lumidor_bank_texts bank)
endfunction()
